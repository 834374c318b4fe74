namespace Brelta.Server;

/// <summary>What a real server would send to a phone. The stand-in hands it to <see cref="ServerSettings.SendText"/>.</summary>
public sealed record TextMessage(string Phone, string Code);
