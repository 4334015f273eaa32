global using Vellicor.Game.SoonForFlow;
using System.Collections;

// Stand-ins for what other rooms don't have yet. Their own classes and members take precedence.
namespace Vellicor.Game.SoonForFlow;

[NotYet]
public sealed class NodeManager : SingletonMono_Destroyable<NodeManager>
{
    public bool FinishInit() => true;
    public float GetProgress() => 0.1f;
}

[NotYet]
static class Soon
{
    extension(GameManager game)
    {
        public void RunStartStage(float delay) => GameManager.inited = true;
    }
}

[NotYet]
public sealed class MageHand : SingletonMono_Destroyable<MageHand>
{
    public void Show() { }
    public void SetHide() { }
}
