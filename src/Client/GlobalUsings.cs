global using Brelta.Engine;
global using Brelta.Rules;
