namespace Vellicor.Gallery;

/// <summary>What is celebrated.</summary>
static class MomentScenes
{
    [Scene("moment, hero promoted")]
    static void Promoted(SceneObject canvas) =>
        Show(new Celebration("Leon") { Hero = eUnitID.Champion, Stars = 3, ValueName = Locale.Text("전투력"), OldValue = 12_483, NewValue = 15_920 });

    [Scene("moment, item reinforced")]
    static void Reinforced(SceneObject canvas)
    {
        Fight.OnLadder(stage: 12, level: 30, seconds: 1f);
        ItemInfo sword = ItemData.Instance.itemList.First(item => item.IsHeroEquipmentItem() && item.itemQuality == eItemQuality.A);
        CelebrationScreen.Show(new Celebration(Locale.Text("강화 성공")) { Item = sword, OldValue = 6, NewValue = 7 });
    }

    [Scene("moment, mission done")]
    static void Mission(SceneObject canvas) => Show(new Celebration(Locale.Text("영웅 승급하기"))
    {
        Rewards = [Reward.Asset(eAssetType.Jewel, 200), Reward.Asset(eAssetType.Gold, 5_000)],
    });

    static void Show(Celebration news)
    {
        Fight.OnLadder(stage: 12, level: 30, seconds: 1f);
        CelebrationScreen.Show(news);
    }
}
