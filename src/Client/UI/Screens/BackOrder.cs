namespace Brelta.Client;

/// <summary>Of several screens that fill the window, the back key leaves the one that stands first here.</summary>
public enum BackOrder { Puzzle, Building, Challenges, Tourism, Shop, Friends, Other, ClanList, ClanChat }
