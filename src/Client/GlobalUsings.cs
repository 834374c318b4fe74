global using Brelta.Engine;
global using Brelta.Rules;
global using Timer = Brelta.Engine.Timer;
