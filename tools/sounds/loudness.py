"""Loudness as people hear it (EBU R 128), measured by libebur128."""
import ctypes

import numpy as np

MOMENTARY = 1
library = ctypes.CDLL("libebur128.so.1")
library.ebur128_init.restype = ctypes.c_void_p
library.ebur128_init.argtypes = [ctypes.c_uint, ctypes.c_ulong, ctypes.c_int]
library.ebur128_add_frames_float.argtypes = [ctypes.c_void_p, ctypes.c_void_p, ctypes.c_size_t]
library.ebur128_loudness_momentary.argtypes = [ctypes.c_void_p, ctypes.POINTER(ctypes.c_double)]
library.ebur128_destroy.argtypes = [ctypes.POINTER(ctypes.c_void_p)]


def loudest_moment(samples, rate):
    """Returns the loudness of the loudest 0.4 s, in LUFS. The samples are an array of numbers, or of pairs in stereo."""
    silence = np.zeros((rate // 2, *samples.shape[1:]))
    samples = np.concatenate([silence, samples, silence]).astype(np.float32)
    meter = ctypes.c_void_p(library.ebur128_init(samples[0].size, rate, MOMENTARY))
    loudest, now = float("-inf"), ctypes.c_double()
    for part in np.array_split(samples, len(samples) * 100 // rate):
        part = np.ascontiguousarray(part)
        library.ebur128_add_frames_float(meter, part.ctypes.data, len(part))
        library.ebur128_loudness_momentary(meter, ctypes.byref(now))
        loudest = max(loudest, now.value)
    library.ebur128_destroy(ctypes.byref(meter))
    return loudest
