using System.Collections;
using System.Reflection;

namespace Vantrel.Peers;

/// <summary>What a modified client may send: any remote calls, messages and requests, and many in one packet.</summary>
public sealed class ForgedPacket
{
    private const ushort REQUEST = 60002;

    private static readonly MethodInfo WriteValue = typeof(ByteWriter).GetMethod(nameof(ByteWriter.Value))!;

    private readonly ByteWriter packet = new();
    private readonly ByteWriter entry = new();

    public ForgedPacket() => packet.UInt32(1);

    /// <summary>The remote calls that a component accepts from its owner's client.</summary>
    public static IEnumerable<MethodInfo> CallsOf(Type component)
    {
        for (var level = component; level != null; level = level.BaseType)
        {
            foreach (var method in level.GetMethods(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (method.GetCustomAttribute<RemoteCallAttribute>(inherit: false)
                    is ToServerAttribute or ToAllAttribute { FromOwner: true })
                    yield return method;
            }
        }
    }

    /// <summary>The ids of the messages and of the requests that a server has handlers for.</summary>
    public static (IEnumerable<ushort> Messages, IEnumerable<ushort> Requests) HandledBy(NetServer server)
    {
        return (Find("handlers"), Find("requestHandlers"));

        IEnumerable<ushort> Find(string table) => ((IDictionary)typeof(NetSide)
            .GetField(table, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(server)!).Keys.Cast<ushort>();
    }

    public void AddCall(NetBehaviour part, string call, params object[] arguments) =>
        AddCall(part, CallsOf(part.GetType()).Single(method => method.Name == call), arguments);

    /// <param name="part">The client's copy or the server's.</param>
    public void AddCall(NetBehaviour part, MethodInfo call, IEnumerable<object> arguments)
    {
        Begin(EntryKind.Call);
        entry.PackedUInt(part.ObjectId);
        entry.Byte(part.Index);
        entry.Byte(CallTable.Of(part.GetType())[call.Name].Id);
        foreach (var (parameter, argument) in call.GetParameters().Zip(arguments))
            WriteValue.MakeGenericMethod(parameter.ParameterType).Invoke(entry, [argument]);
        End();
    }

    public void AddMessage(ushort id, Action<ByteWriter> write)
    {
        Begin(EntryKind.Message);
        entry.UInt16(id);
        write(entry);
        End();
    }

    public void AddRequest(ushort type, Action<ByteWriter> write) => AddMessage(REQUEST, writer =>
    {
        writer.UInt16(type);
        writer.PackedUInt(1);
        write(writer);
    });

    public void Send(NetClient client) => Send(client.ServerPeer!.Connection);

    public void Send(Connection connection) => connection.Send(packet.Written, reliable: true);

    private void Begin(EntryKind kind)
    {
        entry.Clear();
        entry.Byte((byte)kind);
    }

    private void End()
    {
        packet.PackedUInt((uint)entry.Length);
        packet.Bytes(entry.Written);
    }
}
