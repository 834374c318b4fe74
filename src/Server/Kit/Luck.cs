using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Brelta.Server;

/// <summary>What looks like chance, but has to come out the same each time, also after a restart.</summary>
static class Luck
{
    /// <summary>A number from 0 to 1 that belongs to the text.</summary>
    public static double Of(string text) => BinaryPrimitives.ReadUInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text))) / (double)uint.MaxValue;
}
