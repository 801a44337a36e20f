"""The command codec and the key agreement once more, written from the published cipher: prints random cases as JSON."""
import base64
import hashlib
import json
import os
import random
import struct
import zlib

DELTA, MASK = 0x9E3779B9, 0xFFFFFFFF


def mix(y, z, total, key, p):
    e = total >> 2 & 3
    return ((z >> 5 ^ y << 2 & MASK) + (y >> 3 ^ z << 4 & MASK) ^ (total ^ y) + (key[p & 3 ^ e] ^ z)) & MASK


def encrypt(v, key):
    n, total, z = len(v), 0, v[-1]
    for _ in range(6 + 52 // n):
        total = total + DELTA & MASK
        for p in range(n - 1):
            z = v[p] = v[p] + mix(v[p + 1], z, total, key, p) & MASK
        z = v[n - 1] = v[n - 1] + mix(v[0], z, total, key, n - 1) & MASK


def encode(text, key):
    data = zlib.compress(text.encode(), 9)
    words = list(struct.unpack(f"<{(len(data) + 3) // 4}I", data + b"\0" * (-len(data) % 4))) + [len(data)]
    encrypt(words, struct.unpack("<4I", key))
    return base64.b64encode(struct.pack(f"<{len(words)}I", *words)).decode()


cases = []
for count in range(40):
    key = os.urandom(16)
    text = json.dumps({"mode": count, "params": {"0": "가" * random.randrange(200), "1": os.urandom(random.randrange(900)).hex()}})
    y, x, p = (random.getrandbits(random.choice((20, 64, 130, 1024))) + 1 for _ in range(3))
    v = pow(y, x, p)
    magnitude = v.to_bytes((v.bit_length() + 7) // 8, "big")
    cases.append({
        "text": text, "secret": encode(text, key), "key": key.hex(), "y": str(y), "x": str(x), "p": str(p),
        "key128": magnitude[:16].rjust(16, b"\0").hex(), "key256": hashlib.md5(str(v).encode()).hexdigest(),
    })
print(json.dumps(cases))
