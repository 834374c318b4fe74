namespace Brelta.Client;

/// <summary>Hands a text message to whoever delivers it. It throws when that is refused or fails on the way.</summary>
[Spare]
public interface ISmsSender
{
    Task Send(KavenegarSmsConfig config, string receptor, string message, CancellationToken cancel);
}
