#pragma once

/// The status codes with which the web service refuses a call, as far as the game knows what they mean. ErrorCodes has
/// those that the game raises itself.
namespace RefusalCodes {

inline constexpr int WRONG_PASSWORD = 1001;
/// The session token of a stored login is not known, or no longer.
inline constexpr int WRONG_TOKEN = 1002;
inline constexpr int LOGGED_IN_ELSEWHERE = 1003;

/// The score wins no prize. The player may try again.
inline constexpr int NO_PRIZE = 2004;

/// A field of the request is missing or makes no sense.
inline constexpr int BAD_REQUEST = 3000;
/// The request's field `gameCheck` does not fit its score.
inline constexpr int WRONG_GAME_CHECK = 3100;

inline constexpr int SHOP_CLOSED = 4201;
inline constexpr int TRAINING_OFF = 4202;
inline constexpr int PRIZES_OFF = 4203;

/// The power-ups that the player has used could not be booked. The report may be sent again.
inline constexpr int USED_ITEMS_FAILED = 5206;
/// The service will never book these used power-ups, so the report is not sent again.
inline constexpr int USED_ITEMS_REJECTED = 6207;

/// The price of an item in the shop's catalogue has changed.
inline constexpr int ITEM_PRICE_CHANGED = 6202;
/// The price of the energy elixir or of a snack pack has changed.
inline constexpr int PRODUCT_PRICE_CHANGED = 7202;
inline constexpr int ALREADY_PURCHASED = 6206;

/// The character has too little energy to train on this map.
inline constexpr int NOT_ENOUGH_ENERGY = 7100;

} // namespace RefusalCodes
