global using Roveru77;
global using Vellicor.Engine;
global using Vellicor.Game;

// A short conversation as the phrasebook has it.
global using Dialogue = System.Collections.Generic.IReadOnlyList<Vellicor.LocalServer.DialogueLine>;
