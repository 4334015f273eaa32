using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Testing;

/// <summary>A player who has come far and has nine heroes in his party, one of each job.</summary>
public static class Veteran
{
    /// <summary>The positions of the heroes in the formation, in the order of their jobs.</summary>
    static readonly eUnitPosition[] positions = [B, D, F, H, E, A, C, G, I];

    /// <summary>Starts the game.</summary>
    /// <param name="stage">The highest stage of the forest that the player has cleared. The party fights there.</param>
    /// <param name="strength">The reinforce level of the heroes.</param>
    public static Headless Start(int stage, int strength, ulong seed = 11)
    {
        Headless play = Headless.NewGame(seed);
        play.TouchToStart();
        play.PlayUntil(() => WindowManager.Instance.IsAnyWindowOpen(), seconds: 5f);
        WindowManager.Instance.CloseAll();
        MissionManager.Instance.SkipAllMissions();

        UserData player = DataManager.Instance.userData;
        List<Hero> heroes = player.heroData.GetHeroList();
        foreach (Hero hero in heroes)
            hero.allPosition = None;
        foreach (var (hero, position) in heroes.DistinctBy(hero => hero.GetJob()).Zip(positions))
        {
            hero.purchased = true;
            hero.allPosition = position;
            hero.reinforceLevel = strength;
        }
        player.SetHighestStageEver(eStageMode.Forest, stage);
        player.SetHighestStageSinceRebirth(eStageMode.Forest, stage);
        GameManager.Instance.StartBelowHighestStage(stagesBack: 0);
        return play;
    }
}
