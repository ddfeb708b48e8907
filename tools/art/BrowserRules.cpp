#include "art/BrowserRules.hpp"

#include "assets/svg/ArtText.hpp"
#include "base/Strings.hpp"

#include <algorithm>

std::string withBrowserRules(std::string css) {
    constexpr std::string_view MARK = "/* For browsers only, written by `art keys`. */\n", KEYS = ":root{";
    constexpr std::string_view RULES =
        "[fill=\"COLOR\"]{fill:var(NAME,COLOR)}[style*=\"fill:COLOR\"]{fill:var(NAME,COLOR)!important}\n"
        "[stroke=\"COLOR\"]{stroke:var(NAME,COLOR)}[style*=\"stroke:COLOR\"]{stroke:var(NAME,COLOR)!important}\n";
    css.resize(std::min(css.find(MARK), css.size()));
    const std::size_t start = css.find(KEYS) + KEYS.size();
    const std::string keys = css.substr(start, css.find('}', start) - start);
    css.append(MARK).append("text{font-kerning:none}\n");
    for (const auto& [name, color] : propertiesIn(keys))
        css += replaceAll(replaceAll(RULES, "NAME", name), "COLOR", color);
    return css;
}
