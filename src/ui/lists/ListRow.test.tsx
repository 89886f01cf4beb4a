import { render, screen } from '@testing-library/react-native';
import { FlatList, Text } from 'react-native';
import { longList } from './longList';

type Contract = { id: string; client: { name: string } | null };

const Row = ({ contract }: { contract: Contract }) => <Text>{contract.client!.name}</Text>;

const list = (rows: Contract[]) => (
  <FlatList data={rows} renderItem={({ item }) => <Row contract={item} />} {...longList} />
);

test('a record without what its row shows costs that row alone, until a whole one comes', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const whole = { id: 'b', client: { name: 'Zainab' } };
  await render(list([{ id: 'a', client: null }, whole]));
  expect(screen.getByText('Zainab')).toBeTruthy();
  await screen.rerender(list([{ id: 'a', client: { name: 'Ali' } }, whole]));
  expect(screen.getByText('Ali')).toBeTruthy();
});
