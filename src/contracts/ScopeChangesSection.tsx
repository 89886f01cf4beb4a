import { useState } from 'react';
import { Text, View } from 'react-native';
import { getApiError } from '@/core/api/errors';
import type { OrderParty } from '@/core/records/orders';
import type { Contract, ScopeChange } from '@/core/records/projects';
import { useClosedUnseen, usePassingNote } from '@/core/tabPlace';
import { t } from '@/core/words';
import { ErrorNote } from '@/ui/ErrorNote';
import type { Palette } from '@/ui/palettes';
import { tellDone } from '@/ui/tellDone';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { useSingleRuns } from '@/ui/useSingleRun';
import { AddButton } from './AddButton';
import { DeclineScopeSheet } from './DeclineScopeSheet';
import { ScopeChangeRow } from './ScopeChangeRow';
import { MAX_PENDING_SCOPE, pendingScope } from './scopeRules';
import { type ScopeChanges, useScopeChanges } from './useScopeChanges';

type ScopeChangesSectionProps = {
  contract: Pick<Contract, 'id' | 'status'>;
  role: OrderParty;
  onAdd: () => void;
};

/** Extra paid work on a running contract: the seller proposes it, the buyer decides. */
export function ScopeChangesSection({ contract, role, onAdd }: ScopeChangesSectionProps) {
  const styles = useThemedStyles(makeStyles);
  const scope = useScopeChanges(contract.id);
  const answering = useAnswers(scope);
  const [declined, setDeclined] = useState<ScopeChange | null>(null);
  const { list } = scope;
  const isAnswered = list?.changes.some(
    ({ id, status }) => id === declined?.id && status !== 'pending',
  );
  useClosedUnseen(isAnswered === true, () => setDeclined(null));
  const isActive = contract.status === 'active';
  if (!list || (!isActive && list.changes.length === 0)) return null;

  const buying = role === 'client';
  const mayAdd = isActive && (buying || pendingScope(list.changes).length < MAX_PENDING_SCOPE);
  return (
    <View style={styles.card}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {t('عمل إضافي', 'Extra work')}
      </Text>
      {isActive && <Text style={styles.words}>{introduction(buying)}</Text>}
      {answering.error && <ErrorNote message={answering.error} />}
      {list.changes.map((change) => (
        <ScopeChangeRow
          key={change.id}
          change={change}
          total={list.contract_total}
          answeredBy={isActive && change.status === 'pending' ? role : null}
          busy={answering.running.has(change.id)}
          onAccept={() => answering.accept(change.id)}
          onDecline={() => setDeclined(change)}
          onWithdraw={() => answering.withdraw(change.id)}
        />
      ))}
      {mayAdd && (
        <AddButton
          label={
            buying
              ? t('＋ مرحلة مدفوعة إضافية', '＋ Extra paid milestone')
              : t('＋ عرض سعر لعمل إضافي', '＋ Propose extra work')
          }
          onPress={onAdd}
        />
      )}
      {declined && (
        <DeclineScopeSheet change={declined} scope={scope} onClose={() => setDeclined(null)} />
      )}
    </View>
  );
}

/** Answers that take one press; each proposal gets one at a time. */
function useAnswers(scope: ScopeChanges) {
  const [running, run] = useSingleRuns();
  const [error, setError] = usePassingNote<string>();
  const answer = (id: string, send: (id: string) => Promise<unknown>) =>
    void run(id, async () => {
      setError(null);
      try {
        await send(id);
        tellDone();
      } catch (failure) {
        setError(getApiError(failure));
      }
    });
  return {
    running,
    error,
    accept: (id: string) => answer(id, scope.accept),
    withdraw: (id: string) => answer(id, scope.withdraw),
  };
}

const introduction = (buying: boolean) =>
  buying
    ? t(
        'أضف مرحلة مدفوعة تزيد إجمالي العقد. لا يُخصم أي مبلغ حتى تموّلها.',
        'Add a paid milestone that raises the contract total. Nothing is charged until you fund it.',
      )
    : t(
        'اقترح مرحلة مدفوعة إضافية على هذا العقد. يقبلها المشتري ثم يموّلها، وتُخصم عمولة المنصة المعتادة من حصتك.',
        'Propose an extra paid milestone on this contract. The buyer accepts it, then funds it; the usual platform fee comes out of your share.',
      );

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[3], padding: spacing[4] },
  title: text.heading(c),
  words: text.body(c),
});
