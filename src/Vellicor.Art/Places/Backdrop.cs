namespace Vellicor.Art;

/// <summary>What stands behind the ground of a battle picture.</summary>
enum Backdrop { Hills, Sea, Hall, Cave, Mine, Arena, Fortress }
