/*
 * Steps of a voice connection: joining starts only from Connected, and a refused join returns
 * there.
 */
namespace Brelta.Client;

public enum VoiceClientState { Disconnected, Connecting, Connected, Joining, Joined }
