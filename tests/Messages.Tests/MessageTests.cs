namespace Kelvarn.Tests;

using System.Reflection;
using Kelvarn.Wire;
using Quorvel;

public class MessageTests
{
    public static IEnumerable<TheoryDataRow<Type>> Messages =>
        typeof(Message).Assembly.GetTypes()
            .Where(type => type is { IsClass: true } && type.IsAssignableTo(typeof(IRecord)))
            .Select(type => new TheoryDataRow<Type>(type) { TestDisplayName = type.Name });

    [Theory, MemberData(nameof(Messages))]
    public async Task Every_message_travels_as_the_reference_sends_it(Type type)
    {
        foreach (var message in new[] { Sample.Of(type, isFull: true), Sample.Of(type, isFull: false) })
        {
            var expected = await ReferenceEncoder.Encode(message);
            Assert.Equal(expected, Message.ToBytes(message));
            Assert.Equal(expected, Message.ToBytes(Read(type, expected)));

            var fromNewerPeer = await ReferenceEncoder.Encode(message, withUnknownFields: true);
            Assert.Equal(expected, Message.ToBytes(Read(type, fromNewerPeer)));
        }
    }

    static IRecord Read(Type type, byte[] bytes) =>
        typeof(MessageTests).GetMethod(nameof(ReadAs), BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(type).CreateDelegate<Func<byte[], IRecord>>()(bytes);

    static IRecord ReadAs<T>(byte[] bytes) where T : IRecord<T> => Message.Read<T>(bytes);
}
