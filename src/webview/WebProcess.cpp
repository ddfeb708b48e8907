#include "platform/network/WebChannel.hpp"

#include <glib-unix.h>
#include <gtk/gtkx.h>
#include <webkit2/webkit2.h>

#include <array>
#include <cstdlib>
#include <deque>
#include <functional>
#include <sstream>

// The process that shows web pages inside the game's window: `webview WINDOW`, where the game starts it with its end of
// the channel at socket 3. It knows no rules of its own: the game decides about every change of the page.
//
// The game says: load ADDRESS, text HTML, reload, stop, back, forward, script SCRIPT, area "X Y WIDTH HEIGHT", show,
// hide, focus, picture, and "decision go" or "decision stay" for each "leaving", in their order.
// It hears: leaving ADDRESS, location ADDRESS, title TEXT, history "b", "f" or "bf", complete, failure TEXT, picture
// PNG.

namespace {

constexpr int SOCKET = 3;

class WebProcess {
public:
    explicit WebProcess(Window parent) : _parent(parent) {
        WebKitWebContext* const context = webkit_web_context_new_ephemeral(); // Keeps nothing on the disk.
        _view = WEBKIT_WEB_VIEW(webkit_web_view_new_with_context(context));
        confine(context);
        g_object_unref(context);
        gtk_container_add(GTK_CONTAINER(_window), GTK_WIDGET(_view));
        gtk_widget_show(GTK_WIDGET(_view));
        gtk_widget_realize(_window);
        if (_parent) XReparentWindow(display(), ownWindow(), _parent, 0, 0);

        g_signal_connect_swapped(
            _view, "decide-policy",
            G_CALLBACK(+[](WebProcess* process, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type) {
                return process->decideLater(decision, type);
            }),
            this);
        g_signal_connect_swapped(
            _view, "load-changed",
            G_CALLBACK(+[](WebProcess* process, WebKitLoadEvent event) { process->reportProgress(event); }), this);
        g_signal_connect_swapped(
            _view, "load-failed",
            G_CALLBACK(+[](WebProcess* process, WebKitLoadEvent, const char*, const GError* error) {
                return process->reportFailure(error);
            }),
            this);
        g_signal_connect_swapped(
            _view, "notify::title", G_CALLBACK(+[](WebProcess* process) {
                process->report("title", webkit_web_view_get_title(process->_view));
            }),
            this);
        // No window manager gives the keyboard to a window inside another program's.
        g_signal_connect_swapped(
            _view, "button-press-event", G_CALLBACK(+[](WebProcess* process) {
                process->focus();
                return FALSE;
            }),
            this);
        g_unix_fd_add(
            SOCKET, static_cast<GIOCondition>(G_IO_IN | G_IO_HUP),
            [](int, GIOCondition, void* process) -> gboolean {
                static_cast<WebProcess*>(process)->listen();
                return TRUE;
            },
            this);
    }

private:
    /// A page gets what it draws and what the player types, and nothing else of this device.
    void confine(WebKitWebContext* context) {
        webkit_settings_set_enable_fullscreen(webkit_web_view_get_settings(_view), FALSE);
        // WebKit would save the file among the player's own, and replace one of the same name.
        g_signal_connect_swapped(
            context, "download-started", G_CALLBACK(+[](WebProcess* process, WebKitDownload* download) {
                webkit_download_cancel(download);
                process->report("failure", "The address leads to a file");
            }),
            this);
        g_signal_connect(
            _view, "run-file-chooser", G_CALLBACK(+[](WebKitWebView*, WebKitFileChooserRequest* request) {
                webkit_file_chooser_request_cancel(request);
                return TRUE;
            }),
            nullptr);
        g_signal_connect(
            _view, "permission-request", G_CALLBACK(+[](WebKitWebView*, WebKitPermissionRequest* request) {
                webkit_permission_request_deny(request);
                return TRUE;
            }),
            nullptr);
        g_signal_connect(
            _view, "print", G_CALLBACK(+[](WebKitWebView*, WebKitPrintOperation*) { return TRUE; }), nullptr);
    }

    static Display* display() { return gdk_x11_display_get_xdisplay(gdk_display_get_default()); }
    Window ownWindow() const { return gdk_x11_window_get_xid(gtk_widget_get_window(_window)); }

    void report(std::string_view kind, const char* text = nullptr) { _channel.send(kind, text ? text : ""); }

    void listen() {
        while (const auto message = _channel.receive()) {
            for (const auto& [kind, act] : ACTS)
                if (kind == message->kind) act(*this, message->text);
        }
        if (!_channel.isOpen()) gtk_main_quit(); // The game has gone.
    }

    // The game answers between two of its frames; the page waits.
    gboolean decideLater(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type) {
        if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) return FALSE;
        WebKitNavigationAction* const action =
            webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
        const char* const address = webkit_uri_request_get_uri(webkit_navigation_action_get_request(action));
        if (type == WEBKIT_POLICY_DECISION_TYPE_NEW_WINDOW_ACTION) { // There is one window only.
            webkit_policy_decision_ignore(decision);
            webkit_web_view_load_uri(_view, address);
            return TRUE;
        }
        g_object_ref(decision);
        _undecided.push_back(decision);
        report("leaving", address);
        return TRUE;
    }

    void decide(bool go) {
        if (_undecided.empty()) return;
        WebKitPolicyDecision* const decision = _undecided.front();
        _undecided.pop_front();
        if (go) {
            webkit_policy_decision_use(decision);
        } else {
            webkit_policy_decision_ignore(decision);
        }
        g_object_unref(decision);
    }

    void reportProgress(WebKitLoadEvent event) {
        if (event == WEBKIT_LOAD_COMMITTED) {
            report("location", webkit_web_view_get_uri(_view));
            const std::string history = std::string(webkit_web_view_can_go_back(_view) ? "b" : "")
                + (webkit_web_view_can_go_forward(_view) ? "f" : "");
            report("history", history.c_str());
        }
        // A load that has failed is finished, too.
        if (event == WEBKIT_LOAD_STARTED) _failed = false;
        if (event == WEBKIT_LOAD_FINISHED && !_failed) report("complete");
    }

    gboolean reportFailure(const GError* error) {
        _failed = true;
        const bool isIntended = error->domain == WEBKIT_POLICY_ERROR // The game has kept the page.
            || g_error_matches(error, WEBKIT_NETWORK_ERROR, WEBKIT_NETWORK_ERROR_CANCELLED);
        if (!isIntended) report("failure", error->message);
        return TRUE; // No page about the failure.
    }

    void place(const std::string& area) {
        int x = 0, y = 0, width = 0, height = 0;
        std::istringstream(area) >> x >> y >> width >> height;
        if (width < 1 || height < 1) return;
        gtk_window_resize(GTK_WINDOW(_window), width, height);
        gtk_widget_set_size_request(_window, width, height);
        XMoveResizeWindow(display(), ownWindow(), x, y, static_cast<unsigned>(width), static_cast<unsigned>(height));
    }

    void focus() {
        gtk_widget_grab_focus(GTK_WIDGET(_view));
        // A window that cannot be seen right now may refuse it.
        GdkDisplay* const screen = gdk_display_get_default();
        gdk_x11_display_error_trap_push(screen);
        XSetInputFocus(display(), ownWindow(), RevertToParent, CurrentTime);
        gdk_x11_display_error_trap_pop_ignored(screen);
    }

    void takePicture() {
        const auto whenTaken = [](GObject*, GAsyncResult* result, void* data) {
            auto* const process = static_cast<WebProcess*>(data);
            std::string png;
            if (cairo_surface_t* const surface = webkit_web_view_get_snapshot_finish(process->_view, result, nullptr)) {
                const auto collect = [](void* text, const unsigned char* bytes, unsigned count) {
                    static_cast<std::string*>(text)->append(reinterpret_cast<const char*>(bytes), count);
                    return CAIRO_STATUS_SUCCESS;
                };
                cairo_surface_write_to_png_stream(surface, collect, &png);
                cairo_surface_destroy(surface);
            }
            process->_channel.send("picture", png);
        };
        webkit_web_view_get_snapshot(
            _view, WEBKIT_SNAPSHOT_REGION_VISIBLE, WEBKIT_SNAPSHOT_OPTIONS_NONE, nullptr, whenTaken, this);
    }

    void run(const std::string& script) {
        webkit_web_view_evaluate_javascript(
            _view, script.data(), static_cast<gssize>(script.size()), nullptr, nullptr, nullptr, nullptr, nullptr);
    }

    struct Act {
        std::string_view kind;
        void (*act)(WebProcess&, const std::string& text);
    };
    static const std::array<Act, 13> ACTS;

    Window _parent;
    WebChannel _channel {SOCKET};
    GtkWidget* _window = gtk_window_new(GTK_WINDOW_POPUP);
    WebKitWebView* _view;
    std::deque<WebKitPolicyDecision*> _undecided;
    bool _failed = false;
};

constexpr std::array<WebProcess::Act, 13> WebProcess::ACTS {{
    {"load", [](WebProcess& own, const std::string& text) { webkit_web_view_load_uri(own._view, text.c_str()); }},
    {"text",
     [](WebProcess& own, const std::string& text) { webkit_web_view_load_html(own._view, text.c_str(), nullptr); }},
    {"reload", [](WebProcess& own, const std::string&) { webkit_web_view_reload(own._view); }},
    {"stop", [](WebProcess& own, const std::string&) { webkit_web_view_stop_loading(own._view); }},
    {"back", [](WebProcess& own, const std::string&) { webkit_web_view_go_back(own._view); }},
    {"forward", [](WebProcess& own, const std::string&) { webkit_web_view_go_forward(own._view); }},
    {"script", [](WebProcess& own, const std::string& text) { own.run(text); }},
    {"area", [](WebProcess& own, const std::string& text) { own.place(text); }},
    {"show", [](WebProcess& own, const std::string&) { gtk_widget_show(own._window); }},
    {"hide", [](WebProcess& own, const std::string&) { gtk_widget_hide(own._window); }},
    {"focus", [](WebProcess& own, const std::string&) { own.focus(); }},
    {"picture", [](WebProcess& own, const std::string&) { own.takePicture(); }},
    {"decision", [](WebProcess& own, const std::string& text) { own.decide(text == "go"); }},
}};

} // namespace

int main(int argc, char** argv) {
    g_setenv("GDK_SCALE", "1", TRUE); // The game speaks of true pixels.
    gdk_set_allowed_backends("x11");
    gtk_init(nullptr, nullptr);
    const WebProcess process(argc > 1 ? std::strtoul(argv[1], nullptr, 10) : 0);
    gtk_main();
}
