namespace Brelta.Client;

/// <summary>The tabs of the inbox.</summary>
public enum NotificationPopupType { Friend = 0, GameInvite = 1, News = 2 }
