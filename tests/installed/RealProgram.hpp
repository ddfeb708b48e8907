#pragma once

#include "base/Geometry.hpp"
#include "base/TemporaryFolder.hpp"
#include "platform/painting/Bitmap.hpp"
#include "support/VirtualScreen.hpp"

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

/// A program in a real window on a virtual screen, with a home folder of its own. It is known only from outside: by its
/// pixels and its output. Places are the window's pixels. Whatever goes wrong throws std::runtime_error.
class RealProgram {
public:
    /// Starts the program and waits until its window is visible. The argument may be null.
    RealProgram(const std::filesystem::path& program, const char* argument, const std::string& windowTitle);
    ~RealProgram();
    RealProgram(const RealProgram&) = delete;
    RealProgram& operator=(const RealProgram&) = delete;

    int width() const { return _width; }
    int height() const { return _height; }
    /// Whether the window has a picture of its own for the task bar.
    bool hasIcon() const;
    /// Returns what the window shows now in this area.
    Picture picture(const Rect& area) const;

    void moveMouse(Point place);
    void click();
    void type(const std::string& text);
    /// Takes the name that X11 has for the key.
    void pressKey(const std::string& name);

    /// Looks again and again, until the condition holds. Returns false after that many seconds of real time.
    bool waitUntil(double seconds, const std::function<bool()>& condition);
    /// Asks the program to end, waits for that, and returns whether it reported success.
    bool quit();
    /// All that the program and its children have printed.
    std::string output() const;

private:
    struct Process;
    struct Connection;

    VirtualScreen _screen;
    TemporaryFolder _home;
    std::unique_ptr<Connection> _connection;
    std::unique_ptr<Process> _process;
    unsigned long _window = 0;
    int _width = 0, _height = 0;
    bool _isQuitting = false;
};
