using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Gallery;
using Harborbite.Playtest.Gallery.Stops;
using Harborbite.Playtest.Seeing;
using SkiaSharp;

namespace Harborbite.Playtest.Filming;

/// <summary>Shows whoever animates what he did, as a strip shows what no single picture can.</summary>
public sealed class FilmVerb : IVerb
{
    private const double TapGap = 0.25;

    public string Name => "film";

    public string Usage => "OUT.png [--place PICTURE [--before S]] [--restaurant N [--level 24-3] [--taps \"Fish 4.8 Fryer1\"] [--seed N]] "
        + "[--from S] [--step S] [--pictures N] [--columns N] [--area X,Y,WIDTH,HEIGHT] [--around PATH [--radius PIXELS]]";

    public string Summary => "Pictures in time, with the seconds under each: of a place of the gallery, from one of its pictures on; "
        + "or of a kitchen where a cook plays, or only those taps are made.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        string file = arguments.Word(0, "The sheet's file");
        List<string> sheets = arguments.Text("--place") is { } picture
            ? FilmPlace(picture, file, arguments, output)
            : FilmKitchen(file, arguments);
        return new Verdict(sheets is not [], string.Join(", ", sheets));
    }

    /// <summary>Goes there twice, as only the second time it is known when the picture comes.</summary>
    private static List<string> FilmPlace(string picture, string file, Arguments arguments, TextWriter output)
    {
        IGalleryStop stop = Discovery.All<IGalleryStop>().SelectMany(each => each.Split())
            .Where(each => picture.StartsWith(each.Name)).MaxBy(each => each.Name.Length)
            ?? throw new UsageException($"No stop of the gallery has a picture {picture}.");
        List<(string Name, double Second)> moments = MomentsOf(stop);
        moments.ForEach(moment => output.WriteLine($"{moment.Second,7:0.00} {moment.Name}"));
        double zero = moments.Find(moment => moment.Name == picture).Second;

        using var game = new GameDriver(stop.Configure(new DriverOptions()));
        using Film film = Start(game, zero - arguments.Number<double>("--before", 0), arguments);
        film.Watch(() => stop.Visit(game, new Album(game, null, stop.Name, new Lookout())));
        return Save(film, file, zero, arguments);
    }

    private static List<(string Name, double Second)> MomentsOf(IGalleryStop stop)
    {
        List<(string Name, double Second)> moments = [];
        using var game = new GameDriver(stop.Configure(new DriverOptions()));
        var album = new Album(game, null, stop.Name, new Lookout());
        game.FramePlayed += Note;
        stop.Visit(game, album);
        Note();
        return moments;

        void Note() => moments.AddRange(
            album.Pictures.Skip(moments.Count).Select(picture => (Path.GetFileNameWithoutExtension(picture), game.SecondsPlayed)).ToList());
    }

    private static List<string> FilmKitchen(string file, Arguments arguments)
    {
        string? taps = arguments.Text("--taps");
        LevelStart level = LevelOf(arguments.Number<int>("--restaurant"), arguments.Text("--level"));
        level = taps is null
            ? level with { Upgrades = Upgrades.Recommended, Change = _ => UsualPlayer.SetDifficulty(level.City, level.Level) }
            : level with { Upgrades = Upgrades.Full, Change = DeviceStop.LetLast };
        using GameDriver game = GameDriver.InLevel(level, new DriverOptions { Seed = arguments.Number<int>("--seed", 1) });
        double zero = game.SecondsPlayed;
        using Film film = Start(game, zero, arguments);
        film.Watch(() =>
        {
            if (taps is null)
                new Cook(game, CookSkill.Good).Play();
            else
                game.PlayKitchen(taps, TapGap);
            game.Seconds(DeviceStop.SecondsPerLevel);
        });
        return Save(film, file, zero, arguments);
    }

    private static LevelStart LevelOf(int restaurant, string? name) => Places.Read(() =>
    {
        LevelStart last = Places.LevelOf(restaurant);
        if (name is null)
            return last;
        List<LevelInfo> levels = CDManager.Table<LevelInfoTable>().RegionLevelInfos.GetValueOrDefault(restaurant, []);
        LevelInfo chosen = LevelNames.Choose(levels, row => row.Name, name)[0];
        return last with { Level = chosen.lvl, SubLevel = chosen.subLvl };
    });

    private static Film Start(GameDriver game, double zero, Arguments arguments) => new(
        game,
        zero + arguments.Number<double>("--from", 0),
        arguments.Number<double>("--step", 0.1),
        arguments.Number<int>("--pictures", 16),
        AreaOf(game, arguments));

    private static List<string> Save(Film film, string file, double zero, Arguments arguments) =>
        film.Save(file, Math.Max(1, arguments.Number<int>("--columns", 4)), zero);

    private static Func<SKRectI> AreaOf(GameDriver game, Arguments arguments)
    {
        var screen = SKRectI.Create((int)View.ScreenSize.X, (int)View.ScreenSize.Y);
        if (arguments.Text("--around") is { } path)
        {
            int radius = arguments.Number<int>("--radius", 240);
            Vector2 middle = View.ScreenSize / 2;
            return () =>
            {
                if (game.IsShown(path))
                    middle = Aim.MiddleOf(game.Find(path));
                return SKRectI.Create((int)middle.X - radius, (int)(screen.Height - middle.Y) - radius, 2 * radius, 2 * radius);
            };
        }
        if (arguments.Text("--area") is not { } text)
            return () => screen;
        int[] numbers = [.. text.Split(',').Select(part => int.TryParse(part, out int number) ? number : 0)];
        if (numbers is not [int x, int y, int width, int height] || width <= 0 || height <= 0)
            throw new UsageException($"--area needs X,Y,WIDTH,HEIGHT, not \"{text}\".");
        return () => SKRectI.Create(x, y, width, height);
    }
}
