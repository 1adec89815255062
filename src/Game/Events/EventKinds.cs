namespace Harborbite.Events;

/// <summary>The kinds of ranked event; the last stands for all of them.</summary>
public enum ActivityEventType { none, tournament, goldenhat, actTotalCount }

/// <summary>How far a ranked event has come for this player.</summary>
public enum EventActivityStatus { None, NoQualify, isGetDDNAInfo, isWaitRegister, IsAcitve, IsPending, IsCanGetReward, IsJustShow }
