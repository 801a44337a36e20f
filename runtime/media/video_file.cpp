/*
 * Demuxes and decodes a film with FFmpeg, one frame per call. Next leaves the decoded frame in the
 * shared state, where At and Pixels read it, so they need a successful Next first. Sound opens a
 * second decoder but uses the same demuxer, packet and frame, so it cannot run alongside Next and
 * sends the video back to the start.
 */
#include "runtime/media/video_file.h"

#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/channel_layout.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace rt {
namespace {

constexpr int largestSide = 4096;
constexpr int soundRate = 48000;

template <auto free> struct Free {
    // These FFmpeg functions take the address of a pointer and null it; here that is the deleter's
    // own copy.
    template <class T> void operator()(T* pointer) const { free(&pointer); }
};
using Codec = std::unique_ptr<AVCodecContext, Free<avcodec_free_context>>;

// Returns null for an absent stream (negative index), an unknown codec or a failed open, so
// callers have one result to test.
Codec OpenCodec(const AVFormatContext* in, int stream) {
    if (stream < 0) return nullptr;
    auto* parameters = in->streams[stream]->codecpar;
    const AVCodec* kind = avcodec_find_decoder(parameters->codec_id);
    if (!kind) return nullptr;
    Codec codec(avcodec_alloc_context3(kind));
    codec->thread_count = 2;
    bool good = avcodec_parameters_to_context(codec.get(), parameters) >= 0 && avcodec_open2(codec.get(), kind, nullptr) >= 0;
    return good ? std::move(codec) : nullptr;
}

}  // namespace

struct VideoFile::Codecs {
    std::unique_ptr<AVFormatContext, Free<avformat_close_input>> in;
    std::unique_ptr<AVPacket, Free<av_packet_free>> packet{av_packet_alloc()};
    std::unique_ptr<AVFrame, Free<av_frame_free>> frame{av_frame_alloc()};
    SwsContext* scaler = nullptr;
    Codec video;
    int videoStream = -1, soundStream = -1;

    ~Codecs() { sws_freeContext(scaler); }

    // Decodes the next frame of one stream; false at the end.
    bool Read(AVCodecContext* codec, int stream) {
        for (;;) {
            // The decoder is drained before it is fed, because one packet can yield several frames
            // or none. EAGAIN means it needs another packet; any other failure, including the end,
            // stops the reading.
            int got = avcodec_receive_frame(codec, frame.get());
            if (got == 0) return true;
            if (got != AVERROR(EAGAIN)) return false;
            int read;
            // Packets of other streams are discarded, so reading one stream also moves past the
            // data of the other.
            while ((read = av_read_frame(in.get(), packet.get())) >= 0 && packet->stream_index != stream)
                av_packet_unref(packet.get());
            avcodec_send_packet(codec, read < 0 ? nullptr : packet.get());  // null flushes the decoder
            av_packet_unref(packet.get());
        }
    }
};

VideoFile::VideoFile(const std::string& path) : codecs(new Codecs) {
    av_log_set_level(AV_LOG_QUIET);
    auto& c = *codecs;
    // Allocated up front so that the whitelists apply while the file is being opened. The context
    // owns those strings, hence the av_strdup. A failed open frees the context itself, so it
    // passes to its owner only after success.
    auto* in = avformat_alloc_context();
    // The file is untrusted: allow only these containers, and only local files.
    in->format_whitelist = av_strdup("mov,mp4,m4a,3gp,3g2,mj2,matroska,webm");
    in->protocol_whitelist = av_strdup("file");
    if (avformat_open_input(&in, path.c_str(), nullptr, nullptr) < 0) throw std::runtime_error("it is not an MP4 or WebM video");
    c.in.reset(in);
    if (avformat_find_stream_info(in, nullptr) < 0) throw std::runtime_error("the video is damaged");
    c.videoStream = av_find_best_stream(in, AVMEDIA_TYPE_VIDEO, -1, -1, nullptr, 0);
    c.soundStream = av_find_best_stream(in, AVMEDIA_TYPE_AUDIO, -1, -1, nullptr, 0);
    c.video = OpenCodec(in, c.videoStream);
    if (!c.video) throw std::runtime_error("the video has no decodable stream");
    width = c.video->width;
    height = c.video->height;
    // The duration is in microseconds: 2500000 gives 2.5 s. An unknown duration is a negative
    // number and is rejected below.
    seconds = double(in->duration) / AV_TIME_BASE;
    if (width <= 0 || height <= 0 || width > largestSide || height > largestSide)
        throw std::runtime_error("the video has an unsupported frame size");
    if (!(seconds > 0)) throw std::runtime_error("the video has no duration");
}

VideoFile::~VideoFile() = default;

bool VideoFile::Next() { return codecs->Read(codecs->video.get(), codecs->videoStream); }

double VideoFile::At() const {
    return double(codecs->frame->best_effort_timestamp) * av_q2d(codecs->in->streams[codecs->videoStream]->time_base);
}

std::vector<std::uint8_t> VideoFile::Pixels() {
    auto& c = *codecs;
    std::size_t row = std::size_t(width) * 4;
    std::vector<std::uint8_t> pixels(row * std::size_t(height));
    // The scaler is reused until the frame's size or format changes. Scaling to width and height
    // keeps the buffer size constant even if the stream changes its resolution midway.
    c.scaler = sws_getCachedContext(c.scaler, c.frame->width, c.frame->height, AVPixelFormat(c.frame->format), width, height,
                                    AV_PIX_FMT_RGBA, SWS_POINT, nullptr, nullptr, nullptr);
    // Starting at the last row with a negative stride turns the picture over. For 64 x 36 a row
    // has 256 bytes, so the first row goes to offset 8960 and the next to 8704.
    std::uint8_t* lastRow[] = {pixels.data() + pixels.size() - row};
    int upwards[] = {-int(row)};
    if (c.scaler) sws_scale(c.scaler, c.frame->data, c.frame->linesize, 0, c.frame->height, lastRow, upwards);
    return pixels;
}

void VideoFile::Rewind() {
    av_seek_frame(codecs->in.get(), -1, 0, AVSEEK_FLAG_BACKWARD);
    // Without the flush a decoder that has reached the end would keep reporting the end after the
    // seek.
    avcodec_flush_buffers(codecs->video.get());
}

bool VideoFile::HasSound() const { return codecs->soundStream >= 0; }

Samples VideoFile::Sound() {
    auto& c = *codecs;
    Samples samples{{}, 2, soundRate};
    Codec codec = OpenCodec(c.in.get(), c.soundStream);
    if (!codec) return samples;
    AVChannelLayout stereo;
    av_channel_layout_default(&stereo, 2);
    SwrContext* convert = nullptr;
    swr_alloc_set_opts2(&convert, &stereo, AV_SAMPLE_FMT_S16, soundRate, &codec->ch_layout, codec->sample_fmt, codec->sample_rate,
                        0, nullptr);
    std::unique_ptr<SwrContext, Free<swr_free>> converter(convert);
    if (!converter || swr_init(convert) < 0) return samples;
    Rewind();
    // Bounds the memory by the stated duration: a film of 1 s stops being read once it has 192000
    // values, which is 2 s of stereo.
    std::size_t most = std::size_t((seconds + 1) * soundRate) * 2;
    while (samples.data.size() < most && c.Read(codec.get(), c.soundStream)) {
        std::size_t had = samples.data.size();
        // The buffer grows to the converter's upper estimate and then shrinks to what was really
        // made; negative results count as zero.
        int capacity = swr_get_out_samples(convert, c.frame->nb_samples);
        samples.data.resize(had + std::size_t(std::max(capacity, 0)) * 2);
        auto* to = reinterpret_cast<std::uint8_t*>(samples.data.data() + had);
        auto* from = const_cast<const std::uint8_t**>(c.frame->extended_data);
        int made = swr_convert(convert, &to, capacity, from, c.frame->nb_samples);
        samples.data.resize(had + std::size_t(std::max(made, 0)) * 2);
    }
    Rewind();
    return samples;
}

}  // namespace rt
