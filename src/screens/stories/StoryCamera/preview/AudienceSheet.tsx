import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Earth_Stroke2_Corner0_Rounded as Earth} from '@/components/icons/Earth'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {Error as LoadError} from '@/components/List/Error'
import {
  MirvakSheet,
  SHEET,
  SheetButton,
  SheetGroup,
  SheetRow,
  SheetScroll,
  useSheetHead,
} from '@/components/MirvakSheet'
import {Loading} from '@/components/studio-kit/Loading'
import {cleanError} from '@/lib/errors/texts'
import {useAudienceName} from '@/screens/stories/useAudienceName'
import {useStoryListsQuery} from '@/state/stories/queries/lists'

interface Props {
  listId: string | undefined
  onChoose: (listId: string | undefined) => void
  onLists: () => void
}

/** Chooses who sees a story. */
export function AudienceSheet({
  open,
  onClose,
  ...rest
}: Props & {open: boolean; onClose: () => void}) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={onClose} label={t`Who sees it`} testID="audienceSheet">
      <Circles {...rest} />
    </MirvakSheet>
  )
}

function Circles({listId, onChoose, onLists}: Props) {
  const {t} = useLingui()
  const {data, error, isFetching, refetch} = useStoryListsQuery()
  const {nameOf} = useAudienceName(listId)
  useSheetHead(t`Who sees it`)
  return (
    <SheetScroll fit>
      <SheetGroup>
        <SheetRow
          icon={Earth}
          label={t`Everybody who follows you`}
          checked={listId === undefined}
          onPress={() => onChoose(undefined)}
        />
        {data?.map(list => (
          <SheetRow
            key={list.id}
            icon={list.type === 'close_friends' ? Star : People}
            label={nameOf(list)}
            checked={listId === list.id}
            onPress={() => onChoose(list.id)}
          />
        ))}
      </SheetGroup>
      {!data &&
        (error && !isFetching ? (
          <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
        ) : (
          <View style={{paddingHorizontal: SHEET.SIDE}}>
            <Loading rows={2} />
          </View>
        ))}
      <SheetButton label={t`Change your lists`} onPress={onLists} style={{marginTop: 12}} />
    </SheetScroll>
  )
}
