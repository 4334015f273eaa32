namespace Vellicor.Game;

[NotYet]
public sealed partial class StoreUI : SingletonMono_Destroyable<StoreUI>;
