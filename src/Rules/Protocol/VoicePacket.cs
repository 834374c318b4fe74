using System.Buffers.Binary;
using System.Text;

namespace Brelta.Rules;

/// <summary>One datagram between a game and the voice server: its kind, two numbers of two bytes, and the rest.</summary>
/// <param name="Actor">Whom it is about, by their number in the room. Only the server's word counts.</param>
/// <param name="Number">Counts a talker's sounds.</param>
public readonly record struct VoicePacket(VoicePacket.Kinds Kind, ushort Actor, ushort Number, byte[] Body)
{
    public const int UsualPort = 5055;
    public const int MaxBytes = 256;

    /// <summary>Opens a connection. It is no secret: it only turns away other programs and other versions.</summary>
    public const string Greeting = "brelta-voice-1";

    const int Head = 5;

    public enum Kinds : byte
    {
        /// <summary>To the server, with the pass that the game server gave.</summary>
        Join = 1,
        Joined,
        Refused,

        /// <summary>Somebody else is in the room, with their user id.</summary>
        Entered,
        Left,
        Sound,
    }

    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>Sound that comes late is of no use, so it is not sent again.</summary>
    public bool IsReliable => Kind != Kinds.Sound;

    public static VoicePacket Of(Kinds kind, ushort actor = 0, string text = "") => new(kind, actor, 0, Encoding.UTF8.GetBytes(text));

    /// <summary>Null when it is too short or too long.</summary>
    public static VoicePacket? Read(ReadOnlySpan<byte> bytes) => bytes.Length is < Head or > MaxBytes
        ? null
        : new((Kinds)bytes[0], BinaryPrimitives.ReadUInt16LittleEndian(bytes[1..]), BinaryPrimitives.ReadUInt16LittleEndian(bytes[3..]), bytes[Head..].ToArray());

    public byte[] Write() => [(byte)Kind, (byte)Actor, (byte)(Actor >> 8), (byte)Number, (byte)(Number >> 8), .. Body];
}
