namespace Harborbite.Core.Features;

/// <summary>The features of this start, in the order in which they hear of every moment.</summary>
public static class FeatureList
{
    private static readonly PerStart<List<Feature>> features = new(() => []);

    public static void Add(params IEnumerable<Feature> more) => features.Value.AddRange(more);

    /// <summary>Raises a moment. A fault in one feature is logged, and costs neither the others nor the save that may follow.</summary>
    public static void Tell(Action<Feature> moment)
    {
        foreach (Feature feature in features.Value)
        {
            // Not Log.Guard: a moment comes in every frame, and its callback would be a new object for each feature.
            try
            {
                moment(feature);
            }
            catch (Exception fault)
            {
                Log.Error(fault, feature);
            }
        }
    }

    /// <summary>The features that answer a kind of question. Who asks declares the interface, in its own folder.</summary>
    public static IEnumerable<T> Of<T>() => features.Value.OfType<T>();
}
