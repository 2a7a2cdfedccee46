#pragma once
#include <initializer_list>
#include <string_view>
#include <utility>

/// Tells the service that measures advertising how far a player has come. Here it is a line in the log.
void SendAttributionEvent(std::string_view event, std::string_view key = "Status",
                          std::string_view value = "Complete");
void SendAttributionEvent(std::string_view event,
                          std::initializer_list<std::pair<std::string_view, std::string_view>> parameters);

/// The same for the service that counts what players get. `values` are "name = number", side by side.
void SendAnalyticsEvent(std::string_view event, std::string_view values);
