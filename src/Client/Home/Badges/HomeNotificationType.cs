namespace Brelta.Client;

/// <summary>The buttons of the home screen that can carry a red badge.</summary>
public enum HomeNotificationType { Notification = 0, Group = 1, Friend = 2, InviteReward = 3, Pass = 4 }
