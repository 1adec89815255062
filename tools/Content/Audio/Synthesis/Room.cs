namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A small warm room: eight echoes that feed each other and lose their treble.</summary>
internal sealed class Room
{
    /// <summary>The time in which the room falls by 60 dB.</summary>
    public const double Seconds = 1.3;

    private const double Dullness = 0.35;
    private const double LowestHertz = 220;
    private static readonly IReadOnlyList<int> echoSamples = [601, 773, 947, 1123, 1361, 1579, 1831, 2089];

    private readonly double[][] echoes = [.. echoSamples.Select(length => new double[length])];
    private readonly double[] losses = [.. echoSamples.Select(length => Math.Pow(Dsp.DecayPerSample(Seconds), length))];
    private readonly double[] heard = new double[echoSamples.Count];
    private readonly Filter bassCut = new(LowestHertz);
    private int time;

    /// <summary>Adds the room's answer to one or two channels. For a loop, the room already rings with the loop's end.</summary>
    public static void Add(float[][] channels, double amount, bool loops)
    {
        var room = new Room();
        var (left, right) = (channels[0], channels[^1]);
        for (var i = loops ? -Dsp.Samples(2 * Seconds) : 0; i < 0; i++)
        {
            var place = ((i % left.Length) + left.Length) % left.Length;
            room.Answer(left[place] + right[place]);
        }
        for (var i = 0; i < left.Length; i++)
        {
            var answer = room.Answer(left[i] + right[i]);
            left[i] += (float)(answer.Left * amount);
            if (channels.Length > 1)
                right[i] += (float)(answer.Right * amount);
        }
    }

    private (double Left, double Right) Answer(double sound)
    {
        var input = bassCut.Pass(sound).High / 4;
        var sum = 0.0;
        for (var n = 0; n < echoes.Length; n++)
        {
            heard[n] = double.Lerp(echoes[n][time % echoes[n].Length] * losses[n], heard[n], Dullness);
            sum += heard[n];
        }
        var reflected = sum * 2 / echoes.Length;
        for (var n = 0; n < echoes.Length; n++)
            echoes[n][time % echoes[n].Length] = heard[(n + 1) % heard.Length] - reflected + (n % 2 == 0 ? input : -input);
        time++;
        return (heard[0] - heard[2] + heard[5] - heard[7], heard[1] - heard[3] + heard[4] - heard[6]);
    }
}
