/*
 * Names the three presence states; the default value, zero, means Online.
 */
namespace Brelta.Client;

public enum OnlineStatusEnum { Online = 0, Offline = 1, InGame = 2 }
