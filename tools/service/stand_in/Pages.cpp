/*
 * Serves the few web pages of the service: signing up, filling a purse and a page of links.
 * answerPage picks the page by its path; a request without a post gets the empty form, and a post
 * is checked and carried out. Faults lead back to the same form through formPage, and all markup
 * ends in page, which fills the common frame. Text that was typed must pass through escaped before
 * it reaches the markup.
 */
#include "stand_in/Pages.hpp"

#include "base/Strings.hpp"
#include "stand_in/Element.hpp"
#include "stand_in/Secrets.hpp"

#include <cctype>

namespace standin {

namespace {

constexpr int CROWNS_GRANTED = 5000;
constexpr std::size_t MIN_NAME_LENGTH = 3;
constexpr std::size_t MAX_NAME_LENGTH = 20;
constexpr std::size_t MIN_PASSWORD_LENGTH = 6;

// The marks in braces are filled by page. The title stands in two places, and both are replaced.
constexpr std::string_view PAGE = R"(<!DOCTYPE html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1">
<title>{title}</title>
<style>
html { font: bold clamp(15px, 3.6vmin, 30px)/1.35 "Comic Neue", "Liberation Sans", sans-serif; }
body { margin: 1em; color: #3b2340; background: #9dd15e; }
main { max-width: 24em; margin: auto; padding: .4em 1.4em; background: #fff6e2; border: .2em solid; border-radius: 1em; }
h1 { margin: .4em 0; font-size: 1.6em; }
p, label { display: block; margin: .6em 0; }
input, button { font: inherit; color: inherit; border: .12em solid; border-radius: .5em; padding: .3em .6em; }
input { display: block; box-sizing: border-box; width: 100%; background: #fff; }
button { margin: .3em 0; font-weight: bold; background: #ffc445; cursor: pointer; }
.fault { color: #a9323a; font-weight: bold; }
small { display: block; margin: .8em 0; }
</style></head>
<body><main><h1>{title}</h1>
{body}
<small>This is a stand-in for the web service of Munchwall. It runs on your own computer. Crowns and prizes are
pretend, and nothing costs money.</small></main></body></html>
)";

constexpr std::string_view SIGN_UP_FORM = R"(<form method="post" action="/sign-up">
<label>Name <input name="username" value="{name}" maxlength="20" required autofocus></label>
<label>Password <input name="password" type="password" required></label>
<button>Sign up</button></form>)";

constexpr std::string_view CROWNS_FORM = R"(<form method="post" action="/crowns">
<label>Name of your account <input name="username" value="{name}" required autofocus></label>
<button>Fill my purse</button></form>)";

// The ampersand must come first. Otherwise the one in "&lt;" would be replaced as well, and the
// reader would see "&lt;" instead of the sign. Quotes matter because the forms put the name inside
// an attribute.
std::string escaped(std::string_view text) {
    std::string markup = replaceAll(text, "&", "&amp;");
    markup = replaceAll(markup, "<", "&lt;");
    markup = replaceAll(markup, ">", "&gt;");
    return replaceAll(markup, "\"", "&quot;");
}

// Escapes the title itself but takes the body as finished markup, so callers must escape what they
// put into it. The title is filled in first, so a body that contains its mark is left alone.
Response page(std::string_view title, const std::string& body, int status = 200) {
    const std::string html = replaceAll(replaceAll(PAGE, "{title}", escaped(title)), "{body}", body);
    return {.status = status, .contentType = "text/html; charset=utf-8", .body = html};
}

/// Shows a form with the name that was typed, and above it what was wrong, if anything.
Response formPage(std::string_view title, std::string_view form, std::string_view name, const std::string& fault) {
    // The name is escaped here, but the fault goes in as markup; the callers pass only fixed
    // sentences. A fault also turns the status into 400.
    const std::string filled = replaceAll(form, "{name}", escaped(name));
    if (fault.empty()) return page(title, filled);
    return page(title, "<p class=\"fault\">" + fault + "</p>" + filled, 400);
}

// A missing field and an empty one look the same to the callers, which refuse both through their
// ordinary checks.
std::string valueOf(const Request& request, std::string_view field) {
    const std::string* const value = findField(request.form, field);
    return value ? *value : "";
}

/// Returns an empty text when the account can be made.
std::string findSignUpFault(State& state, const std::string& name, const std::string& password) {
    // The sign is taken as unsigned because std::isalnum is undefined for negative values, which
    // bytes beyond ASCII can have in a plain char. An empty name passes this test and is caught by
    // its length.
    const bool isPlain = std::ranges::all_of(name, [](unsigned char sign) { return std::isalnum(sign); });
    if (!isPlain || name.size() < MIN_NAME_LENGTH || name.size() > MAX_NAME_LENGTH)
        return "A name is 3 to 20 letters or digits.";
    if (state.findAccount(name)) return "That name is taken.";
    if (password.size() < MIN_PASSWORD_LENGTH) return "A password is at least 6 characters.";
    return "";
}

Response signUpPage(const Context& context, const Request& request) {
    constexpr std::string_view TITLE = "Join the kitchen";
    if (!request.post) return formPage(TITLE, SIGN_UP_FORM, "", "");
    // Blanks around the name are dropped, but the password is taken exactly as typed.
    const std::string name = trim(valueOf(request, "username"));
    const std::string password = valueOf(request, "password");
    const std::string fault = findSignUpFault(context.state, name, password);
    // The typed name returns to the form; the password does not and must be entered again.
    if (!fault.empty()) return formPage(TITLE, SIGN_UP_FORM, name, fault);

    // Hashed only after all checks, so a refused form does not cost the work. The account gets the
    // hash, not the password.
    const std::string hash = hashPassword(password, context.options.passwordCost);
    Account& account = context.state.openAccount(context.content.newcomer, hash, context.now);
    // Later sign-ups and the crowns page look accounts up by this name, so it must be set before
    // the next request.
    account.name = name;
    return page(
        "Welcome, " + name + "!",
        "<p>Your account is ready, and a hungry pet is waiting for you. Close this page to play.</p>\n"
        "<input type=\"hidden\" id=\"token\" value=\""
            + escaped(account.issueToken()) + "\">");
}

Response crownsPage(const Context& context, const Request& request) {
    constexpr std::string_view TITLE = "Pretend crowns";
    if (!request.post) return formPage(TITLE, CROWNS_FORM, "", "");
    const std::string name = trim(valueOf(request, "username"));
    Account* const account = context.state.findAccount(name);
    if (!account) return formPage(TITLE, CROWNS_FORM, name, "There is no account of that name.");

    // Cut at the largest number that Element accepts: a purse of 99,998,000 ends at 100,000,000.
    // The sum before the cut still fits an int.
    account->crowns = std::min(account->crowns + CROWNS_GRANTED, Element::MAX_NUMBER);
    const std::string balance = escaped(account->name) + " now has " + std::to_string(account->crowns) + " crowns.";
    return page("Clink, clink!", "<p>" + balance + " The game shows them when you next open a shop.</p>");
}

Response aboutPage() {
    return page(
        "Nothing to download",
        "<p>With the real service, this link leads to Runeholt. Here you can <a href=\"" + SIGN_UP_PATH
            + "\">make an account</a> or <a href=\"" + CROWNS_PATH + "\">get crowns</a>.</p>");
}

} // namespace

// Paths are compared whole, so a path with anything added to it gets nothing and is left to the
// caller. The page of links is the same for a post.
std::optional<Response> answerPage(const std::string& path, const Context& context, const Request& request) {
    if (path == SIGN_UP_PATH) return signUpPage(context, request);
    if (path == CROWNS_PATH) return crownsPage(context, request);
    if (path == ABOUT_PATH) return aboutPage();
    return std::nullopt;
}

} // namespace standin
