namespace Vellicor.Gallery;

/// <summary>The tab with the player's artifacts, and its windows.</summary>
static class ArtifactScenes
{
    [Scene("artifacts")]
    static void Tab(SceneObject canvas)
    {
        GiveArtifacts(ownedCount: 7, placedCount: 4);
        MainMenu.Instance.ShowMenu(eMainMenu.Artifact, reload: false);
    }

    [Scene("artifacts, shop")]
    static void Shop(SceneObject canvas)
    {
        GiveArtifacts(ownedCount: 4, placedCount: 0);
        WindowManager.Instance.Show(null, eWindowType.ArtifactShop);
    }

    /// <summary>The player owns all artifacts but the one that was added to the game last.</summary>
    [Scene("artifacts, newest in the shop")]
    static void NewestInShop(SceneObject canvas)
    {
        ExampleBag.Show();
        List<UserArtifactInfo> artifacts = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList();
        foreach (UserArtifactInfo artifact in artifacts.SkipLast(1))
            artifact.MarkAsPurchased();
        WindowManager.Instance.Show(null, eWindowType.ArtifactShop);
    }

    [Scene("artifacts, to be placed")]
    static void PlaceArtifact(SceneObject canvas)
    {
        GiveArtifacts(ownedCount: 8, placedCount: 2);
        WindowManager.Instance.Show<ArtifactSlot?>(null, eWindowType.MyArtifactList, null);
    }

    /// <summary>Gives the player the last artifacts of the list, which need the most materials. One of them has another level than the others.</summary>
    static void GiveArtifacts(int ownedCount, int placedCount)
    {
        ExampleBag.Show();
        List<UserArtifactInfo> artifacts = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList();
        UserArtifactInfo[] ownedArtifacts = [.. artifacts.AsEnumerable().Reverse().Take(ownedCount)];
        for (int i = 0; i < ownedArtifacts.Length; i++)
        {
            UserArtifactInfo artifact = ownedArtifacts[i];
            artifact.MarkAsPurchased();
            artifact.SetAllocated(i < placedCount);
            artifact.level = artifact.artifactType == eArtifactType.MagesHand ? 55 : 23;
        }
    }
}
