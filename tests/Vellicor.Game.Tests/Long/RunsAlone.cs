namespace Vellicor.Game.Tests;

/// <summary>The collection of tests that measure the memory of the whole process. No other tests may run at the same time.</summary>
[CollectionDefinition(nameof(RunsAlone), DisableParallelization = true)]
public class RunsAlone;
