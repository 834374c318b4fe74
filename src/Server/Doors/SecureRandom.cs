using System.Security.Cryptography;

namespace Brelta.Server;

/// <summary>Chance that nobody can foresee: among real people it also makes codes, passwords and salts.</summary>
sealed class SecureRandom : Random
{
    public override int Next() => RandomNumberGenerator.GetInt32(int.MaxValue);

    public override void NextBytes(byte[] buffer) => RandomNumberGenerator.Fill(buffer);

    public override void NextBytes(Span<byte> buffer) => RandomNumberGenerator.Fill(buffer);

    public override int Next(int minValue, int maxValue) => minValue == maxValue ? minValue : RandomNumberGenerator.GetInt32(minValue, maxValue);

    /// <summary>The base class draws all else from this.</summary>
    protected override double Sample() => (BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)) >> 11) / (double)(1L << 53);
}
