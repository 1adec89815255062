using System.Text.Json.Serialization;
using Harborbite.Online;

namespace Harborbite.Events.FruitRun;

/// <summary>One racer on the track.</summary>
/// <param name="rank">The place, from 1.</param>
/// <param name="score">The distance.</param>
/// <param name="playerIndex">Which of the fruits runs.</param>
/// <param name="trackIndex">The lane, from 0.</param>
/// <param name="url">A portrait's number or the address of a picture.</param>
public sealed record FruitRunPlayerData(
    string id, int rank, int score, int playerIndex, string name, int trackIndex, string url, int framrId)
{
    /// <summary>All places from this one on win the same plain parcel.</summary>
    public const int PlainParcel = TrackCtr.TopPlaces + 1;

    /// <summary>The place whose parcel it wins. One that has not run a metre gets the plain one, wherever it stands.</summary>
    [JsonIgnore]
    public int Parcel => score > 0 ? Math.Min(rank, PlainParcel) : PlainParcel;

    [JsonIgnore]
    public bool IsSelf => id == Global.FBPFmanager.GetLocalPlayFabID();
}
