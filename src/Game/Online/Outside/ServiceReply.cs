using System.Diagnostics.CodeAnalysis;

namespace Harborbite.Online.Outside;

/// <summary>Why a call to an outside service came to nothing.</summary>
public sealed record ServiceError(int Code, string Message)
{
    public static ServiceError Unreachable { get; } = new(0, "The service cannot be reached.");

    public static ServiceError Internal { get; } = new(500, "The service has failed.");

    public static ServiceError Unreadable { get; } = new(502, "The service's answer makes no sense.");
}

/// <summary>How a call to an outside service ended: with a value or with an error. Both convert to it.</summary>
public readonly record struct ServiceReply<T>(T? Value, ServiceError? Error)
{
    [MemberNotNullWhen(true, nameof(Value))]
    [MemberNotNullWhen(false, nameof(Error))]
    public bool Succeeded => Error is null;

    public static implicit operator ServiceReply<T>(T value) => new(value, null);

    public static implicit operator ServiceReply<T>(ServiceError error) => new(default, error);
}

/// <summary>The value of a call that only succeeds or fails.</summary>
public readonly record struct Done;
