"""An HTTP and Socket.IO server of other make, for our clients: server.py CERTIFICATE KEY
Prints its process id, its plain address and its encrypted one."""
import asyncio
import os
import ssl
import sys

import socketio
from aiohttp import web

chat = socketio.AsyncServer(async_mode="aiohttp", ping_interval=0.2, ping_timeout=60, max_http_buffer_size=4_000_000)
queries = {}
secure = ""
parent = os.getppid()


@chat.event
async def connect(sid, environ):
    queries[sid] = environ["QUERY_STRING"]
    if "token=wrong" in queries[sid]:
        raise socketio.exceptions.ConnectionRefusedError("wrong token")
    await chat.emit("getMsg", {"text": "어서 오세요"}, to=sid)


@chat.on("setChannel")
async def set_channel(sid, name, number):
    return {"channel": name, "number": number}


@chat.on("say")
async def say(sid, text):
    await chat.emit("echo", text, to=sid)


@chat.on("query")
async def query(sid):
    return queries[sid]


def connection(sid):
    return chat.eio.sockets[chat.manager.eio_sid_from_sid(sid, "/")]


@chat.on("ping answered")
async def ping_answered(sid):
    """Says so once the client has answered the next ping."""
    while not connection(sid).last_ping:
        await asyncio.sleep(0.001)
    while connection(sid).last_ping:
        await asyncio.sleep(0.001)
    return True


@chat.on("cut")
async def cut(sid):
    await connection(sid).close(wait=False)


async def form(request):
    fields = await request.post()
    return web.json_response(dict(fields))


async def packed(request):
    reply = web.Response(text="가" * 10_000)
    reply.enable_compression(web.ContentCoding.gzip)
    return reply


async def moved(request):
    raise web.HTTPFound(secure + "/packed")


async def main():
    global secure
    app = web.Application()
    app.add_routes([web.post("/form", form), web.get("/packed", packed), web.get("/moved", moved)])
    chat.attach(app)
    tls = ssl.create_default_context(ssl.Purpose.CLIENT_AUTH)
    tls.load_cert_chain(sys.argv[1], sys.argv[2])
    runner = web.AppRunner(app)
    await runner.setup()
    ports = []
    for context in None, tls:
        site = web.TCPSite(runner, "127.0.0.1", 0, ssl_context=context)
        await site.start()
        ports.append(runner.addresses[-1][1])
    secure = f"https://localhost:{ports[1]}"
    print(os.getpid(), f"http://127.0.0.1:{ports[0]}", secure, flush=True)
    while os.getppid() == parent:
        await asyncio.sleep(1)


asyncio.run(main())
