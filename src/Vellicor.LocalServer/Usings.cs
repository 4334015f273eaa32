global using Roveru77;
global using Vellicor.Engine;
global using Vellicor.Game;

// The lines of a short conversation, as they stand in the phrasebook.
global using Dialogue = System.Collections.Generic.IReadOnlyList<Vellicor.LocalServer.DialogueLine>;
