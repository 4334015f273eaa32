using System.Numerics;
using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>What all windows have in common that change heroes for good.</summary>
public sealed class GrowthTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly Hero hero = DataManager.Instance.userData.heroData.GetAllHeroList()[0];

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(Kind.HeroLevelPowerUp)]
    [InlineData(Kind.SkillInfo)]
    public void A_double_click_on_a_price_buys_only_one_level_and_a_third_click_buys_another(eWindowType window)
    {
        GiveEverything();
        Open(window);
        Vector2 price = Window.GetComponentsInChildren<PriceButton>().Last().Object.GetCanvasBounds().Centre;

        List<int> levelsAfterEachClick = [];
        for (int click = 0; click < 3; click++)
        {
            TouchAtOnce(price);
            levelsAfterEachClick.Add(CountBoughtLevels());
            Wait(seconds: 0.2f);
        }

        Assert.Equal(levelsAfterEachClick[0], levelsAfterEachClick[1]);
        Assert.True(levelsAfterEachClick[2] > levelsAfterEachClick[1]);
    }

    /// <summary>The player would lose what he has paid for if the game ended before the next regular save, half a minute later.</summary>
    [Theory]
    [InlineData(Kind.HeroPromotion,    Captions.Promote)]
    [InlineData(Kind.HeroReset,        Captions.Reset)]
    [InlineData(Kind.HeroLevelPowerUp, Captions.Upgrade)]
    [InlineData(Kind.HeroCatalogue,    Captions.Free)]
    [InlineData(Kind.RebirthConfirm,   Captions.Rebirth)]
    public void What_changes_a_hero_for_good_is_saved_at_once(eWindowType window, string button)
    {
        GiveEverything();
        Open(window);
        DelayRegularSaves();

        Touch(button);

        Assert.True(HasSaveBegun());
    }

    void Open(eWindowType window)
    {
        switch (window)
        {
            case Kind.HeroPromotion or Kind.HeroReset:
                OpenWindow(window, hero);
                break;
            case Kind.HeroCatalogue:
                OpenWindow(window, Player.heroData.GetHeroList().First(hero => !hero.purchased));
                break;
            case Kind.SkillInfo:
                WindowManager.Instance.Show(null, window, hero.GetSkillList()[0], true);
                break;
            default:
                OpenWindow(window);
                break;
        }
        Wait(seconds: 0.5f);
    }

    /// <summary>Counts the levels of everything that the windows sell by levels.</summary>
    int CountBoughtLevels() => Player.GetLevelUpPower() + hero.GetSkillList()[0].level;

    void DelayRegularSaves()
    {
        Player.loadingState = eLoadingDataResult.Done;
        UIManager.Instance.SetPause(true);    // A pause only delays saves that can wait.
        play.Server.Requests.Clear();
    }

    /// <summary>Each save begins with this request.</summary>
    bool HasSaveBegun() => play.Server.CountRequests(eServerAPIType.JustCheckConnect) == 1;

    /// <summary>Gives the player everything that the tested windows sell for, several times over, and something to reset.</summary>
    void GiveEverything()
    {
        Own(eAssetType.Gold, 1_000_000_000);
        Own(eAssetType.HonorPoint, 1_000_000_000);
        foreach (eItemID material in (eItemID[])[StrangeEgg, DragonTeeth, EvilEssence, AncientStone, DragonHeart, SpritDead, OblivionBead])
            Own(material, count: 1000);
        Own(Essence, eItemQuality.S, count: 1000);
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, 100);
        hero.reinforceLevel = 1;
    }
}
