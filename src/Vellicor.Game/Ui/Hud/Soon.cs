global using Vellicor.Game.Soon;

// Stand-ins for classes of other rooms that don't exist yet. The real ones take precedence by themselves.
namespace Vellicor.Game.Soon;

[NotYet]
public class CharacterInventoryUI : SingletonMono_Destroyable<CharacterInventoryUI>
{
    public bool IsShow() => false;
}

[NotYet]
public class HeroUI : SingletonMono_Destroyable<HeroUI>
{
    public bool IsShowTeamManagementUI() => false;
}
