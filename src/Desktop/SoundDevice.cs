using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Harborbite.Engine.Audio;
using SDL;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>Plays the mixer on the system's default output, which asks for samples from a thread of its own.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int ChunkSamples = 512 * Mixer.Channels;
    private const int TriesWithNewDevice = 10;

    /// <summary>How long a device may take to close. One that hangs is left to the system, which takes it back with the process.</summary>
    private static readonly TimeSpan closingTimeout = TimeSpan.FromSeconds(2);

    private static readonly TimeSpan retryDelay = TimeSpan.FromSeconds(0.2);

    private readonly Lock opening = new();
    private SoundServer? server;
    private SDL_AudioStream* stream;
    private GCHandle<Mixer> mixer;

    /// <summary>False where there is no sound device; the game then plays silently until one is plugged in.</summary>
    public bool TryOpen(Mixer source)
    {
        if (OperatingSystem.IsLinux() && SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is null)
        {
            server = new SoundServer(source);
            if (server.TryStart())
                return server.HasOutput;
            server = null;

            // Without a sound card ALSA would fill the terminal with complaints.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, Directory.Exists("/dev/snd") ? "pipewire,alsa" : "pipewire");
        }

        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;
        mixer = new GCHandle<Mixer>(source);
        return TryOpenStream();
    }

    /// <summary>
    /// To be called when a device has been plugged in: SDL itself changes from one to the next, but not from none. The system may take a
    /// moment to choose the new one.
    /// </summary>
    public void UseNewDevice()
    {
        if (mixer.IsAllocated && stream is null)
            Task.Run(OpenSoon);
    }

    public void Dispose()
    {
        if (TryClose())
            return;

        // Libraries tidy up when a program ends, and would wait for the device as well.
        if (!OperatingSystem.IsWindows())
            AppDomain.CurrentDomain.ProcessExit += (_, _) => EndAtOnce(Environment.ExitCode);
    }

    [DllImport("libc", EntryPoint = "_exit")]
    private static extern void EndAtOnce(int exitCode);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Supply(nint mixer, SDL_AudioStream* stream, int bytesWanted, int bytesInAll)
    {
        float* samples = stackalloc float[ChunkSamples];
        for (int left = bytesWanted; left > 0; left -= ChunkSamples * sizeof(float))
        {
            GCHandle<Mixer>.FromIntPtr(mixer).Target.Read(new Span<float>(samples, ChunkSamples));
            SDL_PutAudioStreamData(stream, (nint)samples, ChunkSamples * sizeof(float));
        }
    }

    private bool TryClose()
    {
        if (server is not null)
            return server.TryEnd(closingTimeout);
        return stream is null || Task.Run(() => SDL_DestroyAudioStream(stream)).Wait(closingTimeout);
    }

    private void OpenSoon()
    {
        lock (opening)
        {
            for (int i = 0; i < TriesWithNewDevice; i++)
            {
                if (stream is not null || TryOpenStream())
                    return;
                Thread.Sleep(retryDelay);
            }
        }
    }

    private bool TryOpenStream()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Mixer.Channels, freq = Mixer.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Supply, GCHandle<Mixer>.ToIntPtr(mixer));
        return stream is not null && SDL_ResumeAudioStreamDevice(stream);
    }
}
