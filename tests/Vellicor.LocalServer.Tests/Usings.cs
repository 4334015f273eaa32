global using Roveru77;
global using Vellicor.Engine;
global using Vellicor.Game;
global using Vellicor.Protocol;
global using Vellicor.Testing;
global using Api = Roveru77.eServerAPIType;
