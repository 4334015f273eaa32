namespace Vellicor.Art;

/// <summary>What closes the view behind a battle.</summary>
enum Backdrop { Hills, Sea, Hall, Cave, Mine, Arena, Fortress }
