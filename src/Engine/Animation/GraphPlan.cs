namespace Vantrel.Engine.Animation;

/// <summary>A graph with all names resolved to indices, shared by the animators that play it.</summary>
internal sealed class GraphPlan
{
    private readonly AnimationGraph graph;
    private readonly Dictionary<int, int> parameters = [];

    public GraphPlan(AnimationGraph graph)
    {
        this.graph = graph;
        for (int i = 0; i < graph.parameters.Count; i++)
            parameters.Add(Animator.Hash(graph.parameters[i].name), i);
        Layers = [.. graph.layers.Select(layer => new LayerPlan(layer, this))];
    }

    public LayerPlan[] Layers { get; }

    public float[] InitialValues => [.. graph.parameters.Select(static parameter => parameter.value)];

    /// <summary>-1 for an unknown one.</summary>
    public int FindParameter(int hash) => parameters.GetValueOrDefault(hash, -1);

    public int Parameter(string name) =>
        name.Length == 0 ? -1 : FindParameter(Animator.Hash(name)) is >= 0 and var found ? found
            : throw Missing("parameter", name, graph.parameters.Select(static parameter => parameter.name));

    public bool IsTrigger(int parameter) => graph.parameters[parameter].kind == ParameterKind.Trigger;

    public InvalidDataException Missing(string kind, string name, IEnumerable<string> known) =>
        new($"AnimationGraph \"{graph.Name}\": no {kind} \"{name}\". Known: {string.Join(", ", known)}.");
}

internal sealed class LayerPlan
{
    public LayerPlan(GraphLayer layer, GraphPlan plan)
    {
        Source = layer;
        States = [.. layer.states.Select(state => new StatePlan(state, layer, plan))];
        FromAnywhere = [.. layer.transitions.Select(transition => new TransitionPlan(transition, layer, plan))];
    }

    public GraphLayer Source { get; }
    public StatePlan[] States { get; }
    public TransitionPlan[] FromAnywhere { get; }
}

internal sealed class StatePlan(GraphState state, GraphLayer layer, GraphPlan plan)
{
    public int Hash { get; } = Animator.Hash(state.name);
    public bool IsLooping => state.loop;
    public float EntryFade => state.entryFade;
    public List<GraphMotion> Motions => state.motions;
    public int Speed { get; } = plan.Parameter(state.speedParameter);
    public int BlendX { get; } = plan.Parameter(state.blendX);
    public int BlendY { get; } = plan.Parameter(state.blendY);
    public TransitionPlan[] Transitions { get; } =
        [.. state.transitions.Select(transition => new TransitionPlan(transition, layer, plan))];
}

internal sealed class TransitionPlan
{
    private readonly (int Parameter, Comparison Comparison, float Value, bool IsTrigger)[] conditions;

    public TransitionPlan(GraphTransition transition, GraphLayer layer, GraphPlan plan)
    {
        To = layer.states.FindIndex(state => state.name == transition.to);
        if (To < 0)
            throw plan.Missing("state", transition.to, layer.states.Select(static state => state.name));
        ExitTime = transition.exitTime;
        Fade = transition.fade;
        Joins = transition.joins;
        conditions = [.. transition.conditions.Select(condition =>
        {
            int parameter = plan.Parameter(condition.parameter);
            return (parameter, condition.comparison, condition.value, parameter >= 0 && plan.IsTrigger(parameter));
        })];
        HasTrigger = conditions.Any(static condition => condition.IsTrigger);
    }

    public int To { get; }
    public float ExitTime { get; }
    public float Fade { get; }
    public bool Joins { get; }
    public bool HasTrigger { get; }

    public bool IsOpen(float[] values)
    {
        foreach (var (parameter, comparison, value, isTrigger) in conditions)
        {
            float found = parameter < 0 ? 0 : values[parameter];
            bool holds = isTrigger ? found != 0 : comparison switch
            {
                Comparison.Equal => found == value,
                Comparison.NotEqual => found != value,
                Comparison.Greater => found > value,
                _ => found < value,
            };
            if (!holds)
                return false;
        }
        return true;
    }

    public void UseUpTriggers(float[] values)
    {
        foreach (var condition in conditions)
        {
            if (condition.IsTrigger)
                values[condition.Parameter] = 0;
        }
    }
}
