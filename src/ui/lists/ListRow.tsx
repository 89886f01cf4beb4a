import { type CellRendererProps, View } from 'react-native';
import { SectionErrorBoundary } from '../SectionErrorBoundary';

type Row = CellRendererProps<unknown>;

/**
 * A row that can't be drawn, as its record lacks something, costs itself and not the list. Its
 * properties name no item: a list would take that for the type of its rows.
 */
export function ListRow(properties: Omit<Row, 'item'>) {
  const { item, children, cellKey, index, ...view } = properties as Row;
  return (
    <View {...view}>
      <SectionErrorBoundary name="list-row" drawn={item}>
        {children}
      </SectionErrorBoundary>
    </View>
  );
}
