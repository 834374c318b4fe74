namespace Brelta.Client;

/// <summary>A player's role in the clan.</summary>
public enum MemberStatus { SuperAdmin = 0, Admin = 1, Member = 2, None = 3 }
