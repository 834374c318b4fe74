using System.Globalization;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>A message under way whose values are all texts. Its keys keep the order in which they were set.</summary>
public sealed class FlatPayload
{
    readonly JsonObject values = [];

    public FlatPayload With(string key, string? text)
    {
        values[key] = text;
        return this;
    }

    public FlatPayload With(string key, int number) => With(key, number.ToString(CultureInfo.InvariantCulture));

    public FlatPayload With(string key, bool flag) => With(key, flag ? "1" : "0");

    /// <summary>Leaves the key out for a negative number, or for null.</summary>
    public FlatPayload WithKnown(string key, int? number) => number >= 0 ? With(key, number.Value) : this;

    /// <summary>Leaves the key out for an empty text.</summary>
    public FlatPayload WithKnown(string key, string? text) => string.IsNullOrEmpty(text) ? this : With(key, text);

    public FlatPayload User(string? userId) => With("userId", userId ?? "");

    /// <summary>The server's result repeats this id.</summary>
    public FlatPayload Request(string? requestId) => With("requestId", MatchDataJson.OrNewRequestId(requestId));

    public FlatPayload AppendMoveSession(int moveSeq, int landingTileId, AuthoritativeMoveKind moveKind = AuthoritativeMoveKind.None) =>
        WithKnown(AuthoritativeMoveContract.MoveSeqKey, moveSeq)
            .WithKnown("landingTileId", landingTileId)
            .WithKnown(AuthoritativeMoveContract.MoveKindKey, AuthoritativeMoveContract.MoveKindWire(moveKind));

    public override string ToString() => Wire.Write(values);

    public static implicit operator string(FlatPayload payload) => payload.ToString();
}
