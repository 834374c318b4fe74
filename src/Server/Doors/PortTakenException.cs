/*
 * Carries WebDoor's failed bind to LocalServer, which leaves the usual port.
 */
using System.Net;

namespace Brelta.Server;

/// <summary>
/// The message quotes the innermost cause, beneath any wrappers.
/// </summary>
public sealed class PortTakenException(IPEndPoint place, Exception cause) : Exception($"Can't listen on {place}: {cause.GetBaseException().Message}", cause);
