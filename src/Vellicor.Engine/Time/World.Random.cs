namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>Random numbers for the game's rules: battles, loot, rewards.</summary>
    public RandomSource Random { get; init; } = new(seed: 1);

    /// <summary>Random numbers for effects, idle animations and sounds. As they have a source of their own, they never change a battle.</summary>
    public RandomSource VisualRandom { get; init; } = new(seed: 2);
}
