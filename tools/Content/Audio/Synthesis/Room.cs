namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A wooden room: what enters is scattered, then runs round eight echoes that feed each other and lose a little treble.</summary>
/// <param name="seconds">The time in which it falls by 60 dB.</param>
internal sealed class Room(double seconds)
{
    private const double Dullness = 0.02;
    private const double MinHertz = 200;
    private const double Openness = 0.45;
    private const double Scatter = 0.62;
    private static readonly IReadOnlyList<int> echoSamples = [887, 1103, 1327, 1553, 1873, 2161, 2477, 2833];
    private static readonly IReadOnlyList<int> scatterSamples = [113, 167, 311, 443];

    private readonly DelayLine[] echoes = [.. echoSamples.Select(length => new DelayLine(length))];
    private readonly double[] losses = [.. echoSamples.Select(length => Math.Pow(Dsp.DecayPerSample(seconds), length))];
    private readonly double[] heard = new double[echoSamples.Count];
    private readonly Diffuser leftEntrance = new(shift: 0);
    private readonly Diffuser rightEntrance = new(shift: 23);

    /// <summary>Adds the room's answer to one or two channels. For a loop, the room already rings with the loop's end.</summary>
    public void AddReverb(float[][] channels, double amount, bool loops)
    {
        var left = channels[0];
        var right = channels[^1];
        var warmUp = loops ? Dsp.Samples(seconds) : 0;
        for (var i = -warmUp; i < 0; i++)
        {
            var index = ((i % left.Length) + left.Length) % left.Length;
            Reflect(left[index], right[index]);
        }
        for (var i = 0; i < left.Length; i++)
        {
            var reflection = Reflect(left[i], right[i]);
            left[i] += (float)(reflection.Left * amount);
            if (channels.Length > 1)
                right[i] += (float)(reflection.Right * amount);
        }
    }

    private (double Left, double Right) Reflect(double left, double right)
    {
        double inLeft = leftEntrance.Process(left);
        double inRight = rightEntrance.Process(right);
        var sum = 0.0;
        for (var n = 0; n < echoes.Length; n++)
        {
            heard[n] = double.Lerp(echoes[n].Current * losses[n], heard[n], Dullness);
            sum += heard[n];
        }
        var reflected = sum * 2 / echoes.Length;
        for (var n = 0; n < echoes.Length; n++)
            echoes[n].Push(heard[n + 1 < heard.Length ? n + 1 : 0] - reflected + (n % 2 == 0 ? inLeft : inRight));
        return (heard[0] - heard[2] + heard[4] - heard[6], heard[1] - heard[3] + heard[5] - heard[7]);
    }

    /// <summary>Gives back what it takes so many samples later.</summary>
    private sealed class DelayLine(int length)
    {
        private readonly double[] line = new double[length];
        private int position;

        public double Current => line[position];

        public void Push(double sound)
        {
            line[position] = sound;
            position = position + 1 < line.Length ? position + 1 : 0;
        }
    }

    /// <summary>Where a channel enters: its bass stays outside, and the rest is smeared, so that no single echo is made out.</summary>
    private sealed class Diffuser(int shift)
    {
        private readonly Filter bassCut = new(MinHertz);
        private readonly DelayLine[] lines = [.. scatterSamples.Select(length => new DelayLine(length + shift))];

        public double Process(double sound)
        {
            var passing = bassCut.Process(sound).High * Openness;
            foreach (var line in lines)
            {
                var delayed = line.Current;
                var scattered = passing + (delayed * Scatter);
                line.Push(scattered);
                passing = delayed - (scattered * Scatter);
            }
            return passing;
        }
    }
}
