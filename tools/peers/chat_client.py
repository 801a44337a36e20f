"""A Socket.IO client of other make, for the local server: chat_client.py ADDRESS"""
import logging
import os
import sys
import time
import traceback

import socketio


def fail(kind, error, trace):
    traceback.print_exception(kind, error, trace)
    sys.stderr.flush()
    os._exit(1)  # without waiting for the client's threads, which may reconnect forever


sys.excepthook = fail
logging.disable()  # on a busy machine its threads miss their end and complain of the silence
heard = []
chat = socketio.Client(request_timeout=60)
chat.on("getMsg", heard.append)
chat.on("echo", heard.append)
chat.connect(sys.argv[1] + "?token=first", transports=["websocket"], wait_timeout=60)
assert chat.call("setChannel", ("한국", 7)) == ["한국", 7]
large = "가" * 350_000
chat.emit("say", large)
end = time.time() + 60
while len(heard) < 2 and time.time() < end:
    time.sleep(0.01)
time.sleep(0.5)  # some pings long
assert heard == [{"text": "어서 오세요"}, [large]], str(heard)[:200]
assert chat.connected
chat.disconnect()
try:
    socketio.Client().connect(sys.argv[1] + "?token=wrong", transports=["websocket"])
    raise AssertionError("a wrong token was let in")
except socketio.exceptions.ConnectionError:
    print("fine", flush=True)
    os._exit(0)
