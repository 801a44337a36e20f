// Forward declarations for the embedded server.
#pragma once

namespace localserver {

class GameServer;
class Transaction;

}  // namespace localserver
