using System.Runtime.InteropServices;
using System.Text;
using static SDL.SDL3;

namespace Harborbite.Desktop.Surfaces;

/// <summary>
/// Takes the mark "noperspective" out of the shaders on their way to OpenGL. Nothing in the game has perspective, so they draw the same
/// without it. But OpenGL without a graphics card gets wrong, at some angles, how such a shader fills a turned picture that reaches over a
/// corner of the window: the rays behind a panel flickered.
/// </summary>
internal static unsafe class FlatShaders
{
    /// <summary>The function of OpenGL that <see cref="Send"/> stands in for.</summary>
    public const string Replaced = "glShaderSource";

    public static nint Send => (nint)(delegate* unmanaged<uint, int, byte**, int*, void>)&SendUnmarked;

    [UnmanagedCallersOnly]
    private static void SendUnmarked(uint shader, int count, byte** texts, int* lengths)
    {
        var code = new StringBuilder();
        for (int i = 0; i < count; i++)
            code.Append(Encoding.UTF8.GetString(texts[i], lengths[i]));
        byte[] unmarked = Encoding.UTF8.GetBytes(code.Replace("noperspective ", "").ToString());
        int length = unmarked.Length;
        var send = (delegate* unmanaged<uint, int, byte**, int*, void>)SDL_GL_GetProcAddress(Replaced);
        fixed (byte* text = unmarked)
            send(shader, 1, &text, &length);
    }
}
