import { RefreshControl, type RefreshControlProps } from 'react-native';

/** Given to a scrolling view as its `refreshControl`. */
export function PullToRefresh(props: RefreshControlProps) {
  return (
    <RefreshControl
      {...props}
      onRefresh={() => {
        if (!props.refreshing) props.onRefresh?.();
      }}
    />
  );
}
