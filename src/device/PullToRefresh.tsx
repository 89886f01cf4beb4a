import { useContext } from 'react';
import { RefreshControl, type RefreshControlProps } from 'react-native';
import { RefreshColors } from './refreshColors';

/** Given to a scrolling view as its `refreshControl`. */
export function PullToRefresh(props: RefreshControlProps) {
  return (
    <RefreshControl
      {...useContext(RefreshColors)}
      {...props}
      onRefresh={() => {
        if (!props.refreshing) props.onRefresh?.();
      }}
    />
  );
}
