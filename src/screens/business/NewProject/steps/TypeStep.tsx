/*
 * Offers the playbooks that belong to a kind and reports the key of the one that is pressed.
 * KIND_PLAYBOOKS decides which are offered and in what order, while the query supplies their
 * words. The choice itself is held by the parent and comes back as chosen. Until there is data,
 * the question stands above a loader, or above a retry once fetching has stopped.
 */
import {useLingui} from '@lingui/react/macro'
import {SheetGroup, SheetRow} from '@/components/MirvakSheet'
import {KIND_PLAYBOOKS} from '@/lib/business/draft/draft'
import type {ProjectKind} from '@/lib/business/kind'
import {usePlaybooksQuery} from '@/state/business/queries/playbooks'
import {Ask} from '../Ask'
import {LoadFailed} from '../pieces/LoadFailed'
import {StepLoader} from '../pieces/StepLoader'

interface Props {
  kind: ProjectKind | null
  /** The key of a playbook. */
  chosen: string | null
  onPick: (playbook: string) => void
}

export function TypeStep({kind, chosen, onPick}: Props) {
  const {t} = useLingui()
  const {data, isFetching, refetch} = usePlaybooksQuery()
  // A key that the data lacks gives an empty array, which flatMap drops: keys a, b, c with data
  // for c and a give the rows a, c. Without a kind there are no rows.
  const rows = (kind ? KIND_PLAYBOOKS[kind] : []).flatMap(
    key => data?.find(playbook => playbook.key === key) ?? [],
  )
  return (
    <Ask
      question={kind === 'shop' ? t`What do you sell?` : t`What do you do?`}
      note={t`What usually belongs to it is set up for you.`}
    >
      {!data &&
        (isFetching ? (
          <StepLoader />
        ) : (
          <LoadFailed words={t`The choices could not be loaded.`} onRetry={() => void refetch()} />
        ))}
      {data && (
        <SheetGroup>
          {rows.map(({key = '', title = key, tagline}) => (
            <SheetRow
              key={key}
              testID={`wizardType-${key}`}
              label={title}
              note={tagline}
              checked={key === chosen}
              onPress={() => onPick(key)}
            />
          ))}
        </SheetGroup>
      )}
    </Ask>
  )
}
