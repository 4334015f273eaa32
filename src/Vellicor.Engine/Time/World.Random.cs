namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>Chance for the rules: battles, drops, rewards.</summary>
    public RandomSource Random { get; init; } = new(seed: 1);

    /// <summary>Chance for looks alone: sparks, idle poses, sounds. It never changes how a battle ends.</summary>
    public RandomSource VisualRandom { get; init; } = new(seed: 2);
}
