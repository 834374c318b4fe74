global using Brelta.Engine;
global using Brelta.Rules;
global using ClanGroup = Nakama.IApiGroup;
global using Timer = Brelta.Engine.Timer;
