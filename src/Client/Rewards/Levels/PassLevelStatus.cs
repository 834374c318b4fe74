/*
 * Decides whether PassLevelHolder shows a lock, a claim button or a tick.
 */
namespace Brelta.Client;

public enum PassLevelStatus { NotReached, Reached, Claimed }
