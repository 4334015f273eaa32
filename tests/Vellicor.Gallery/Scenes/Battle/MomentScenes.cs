/*
 * Each scene first lets a ladder battle run for one second through StartBattle, then passes
 * CelebrationScreen a Celebration that fills only the properties its kind of success needs. No
 * scene steps the game after that call.
 */
namespace Vellicor.Gallery;

/// <summary>The screen that celebrates a success of the player for a moment.</summary>
static class MomentScenes
{
    [Scene("moment, hero promoted")]
    static void PromotedHero(SceneObject canvas)
    {
        StartBattle();
        // Only this celebration names its value, so the numbers 12,483 and 15,920 come with a
        // label.
        CelebrationScreen.Show(new Celebration("Leon")
        {
            Hero = eUnitID.Champion,
            Stars = 3,
            ValueName = Locale.Text("전투력"),
            OldValue = 12_483,
            NewValue = 15_920,
        });
    }

    [Scene("moment, item reinforced")]
    static void ReinforcedItem(SceneObject canvas)
    {
        StartBattle();
        // The item is the first match in list order, so reordering the list can change the
        // picture, and First throws if no hero equipment has quality A.
        CelebrationScreen.Show(new Celebration(Locale.Text("강화 성공"))
        {
            Item = ItemData.Instance.itemList.First(item => item.IsHeroEquipmentItem() && item.itemQuality == eItemQuality.A),
            OldValue = 6,
            NewValue = 7,
        });
    }

    [Scene("moment, mission done")]
    static void CompletedMission(SceneObject canvas)
    {
        StartBattle();
        // Rewards stand alone here, without a hero, an item or values.
        CelebrationScreen.Show(new Celebration(Locale.Text("영웅 승급하기"))
        {
            Rewards = [Reward.Asset(eAssetType.Jewel, 200), Reward.Asset(eAssetType.Gold, 5_000)],
        });
    }

    /// <summary>Starts the battle that goes on behind the celebration.</summary>
    static void StartBattle() => Fight.StartOnLadder(stage: 12, heroLevel: 30, seconds: 1f);
}
