namespace Vantrel.Game.Entities;

/// <summary>An older name that content may still use: the plain component serves 2D games too.</summary>
public class MonsterActivityComponent2D : MonsterActivityComponent;
