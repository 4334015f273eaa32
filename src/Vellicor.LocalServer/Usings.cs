global using Roveru77;
global using Vellicor.Engine;
global using Vellicor.Game;
global using Version = Roveru77.Version;

// A short conversation as the phrasebook has it.
global using Dialogue = System.Collections.Generic.IReadOnlyList<Vellicor.LocalServer.DialogueLine>;
