namespace Vellicor.Game;

public static partial class Util
{
    const int MaxGuildLevel = Roveru77.CommonDefinition.MAX_GUILD_LEVEL;

    /// <summary>Experience from this guild level to the next.</summary>
    public static int GetNeedExpForGuildLevelUp(int level) => (int)MathF.Ceiling(200f * MathF.Pow(level, 1.8f) + 10f);

    /// <summary>The level that a guild has reached with its experience.</summary>
    public static int GetGuildLevel(int experience)
    {
        int level = 1;
        for (int left = experience; level < MaxGuildLevel && left >= GetNeedExpForGuildLevelUp(level); level++)
            left -= GetNeedExpForGuildLevelUp(level);
        return level;
    }
}
