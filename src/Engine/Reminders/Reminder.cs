namespace Brelta.Engine;

/// <param name="Id">A reminder takes the place of an earlier one with the same id.</param>
/// <param name="Repeat">Null for one that comes once.</param>
public sealed record Reminder(int Id, string ChannelId, string Title, string Text, DateTimeOffset FireTime, TimeSpan? Repeat = null);

/// <param name="IsImportant">Its reminders also make the window ask for attention.</param>
public sealed record ReminderChannel(string Id, string Name, string Description, bool IsImportant = false);

public enum ReminderStatus { Unknown, Scheduled, Delivered }
