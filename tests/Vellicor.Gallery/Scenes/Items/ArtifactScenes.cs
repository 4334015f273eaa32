using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

static class ArtifactScenes
{
    [Scene("artifacts")]
    static void Tab(SceneObject canvas)
    {
        Own(placed: 4, owned: 7);
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
    }

    [Scene("artifacts, shop")]
    static void Shop(SceneObject canvas)
    {
        Own(placed: 0, owned: 4);
        MessageBoxManager.Instance.Show(null, Kind.ArtifactShop);
    }

    [Scene("artifacts, to be placed")]
    static void Mine(SceneObject canvas)
    {
        Own(placed: 2, owned: 8);
        MessageBoxManager.Instance.Show<ArtifactItem?>(null, Kind.MyArtifactList, null);
    }

    /// <summary>The last ones: they need the most materials. One has no other level.</summary>
    static void Own(int placed, int owned)
    {
        Goods.Show();
        UserArtifactData artifacts = DataManager.Instance.userData.userArtifactData;
        foreach (UserArtifactInfo artifact in artifacts.GetUnPurchasedArtifactList().AsEnumerable().Reverse().Take(owned))
        {
            artifact.DoPurchase();
            artifact.SetAllocated(placed-- > 0);
            artifact.level = artifact.artifactType == eArtifactType.MagesHand ? 55 : 23;
        }
    }
}
