using Vellicor.Testing;
using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game.Tests;

/// <summary>A player who has come far: nine heroes, one of each job.</summary>
static class Veteran
{
    static readonly eUnitPosition[] places = [B, D, F, H, E, A, C, G, I];

    /// <summary>Starts the game as one who has cleared this stage, whose heroes are reinforced so far.</summary>
    public static Headless Start(int stage, int strength, ulong seed = 11)
    {
        Headless play = Headless.NewGame(seed);
        play.TouchToStart();
        play.PlayUntil(() => MessageBoxManager.Instance.IsActiveMessageBox(), seconds: 5f);
        MessageBoxManager.Instance.CloseAll();
        MissionManager.Instance.PassAllMission();
        UserData player = DataManager.Instance.userData;
        foreach (UserCharacterInfo hero in player.userCharacterData.GetCharacterList())
            hero.allPosition = None;
        foreach (var (hero, place) in player.userCharacterData.GetCharacterList().DistinctBy(hero => hero.GetJob()).Zip(places))
            (hero.purchased, hero.allPosition, hero.reinforceLevel) = (true, place, strength);
        player.SetClearedRealMaxStageLevel(eStageMode.Forest, stage);
        player.SetClearedCurrentStageLevel(eStageMode.Forest, stage);
        return play;
    }
}
