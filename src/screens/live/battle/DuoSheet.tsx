import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Error as LoadError} from '@/components/List/Error'
import {
  MirvakSheet,
  SHEET,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {cleanError} from '@/lib/errors/texts'
import {countOf} from '@/lib/live/formats'
import {useShortCount} from '@/lib/numbers/short'
import {useLiveStreamsQuery} from '@/state/live/queries/streams'
import type {RoomBattle} from '@/state/live/useBattle'

interface Props {
  open: boolean
  streamId: string | undefined
  battle: RoomBattle
  onClose: () => void
}

/** The other lives that can be challenged. */
export function DuoSheet({open, onClose, ...rest}: Props) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={onClose} label={t`Choose whom to challenge`} testID="liveDuo">
      <SheetScroll>
        <SheetHead title={t`Duo battle`} />
        <Lives {...rest} onClose={onClose} />
      </SheetScroll>
    </MirvakSheet>
  )
}

function Lives({streamId, battle, onClose}: Omit<Props, 'open'>) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const short = useShortCount(countOf)
  const {data, error, isFetching, refetch} = useLiveStreamsQuery({type: 'video'})
  const others = data?.filter(({id, status}) => id !== streamId && status === 'live')
  if (!others) {
    return error && !isFetching ? (
      <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
    ) : (
      <View style={{paddingHorizontal: SHEET.SIDE}}>
        <Loading rows={4} leading="face" subtitle />
      </View>
    )
  }
  if (!others.length) return <Empty sentence={t`Nobody else is live right now.`} />
  return (
    <>
      <SheetNoteText>
        {t`Both of you are seen side by side for a minute. Whoever is given more coins wins.`}
      </SheetNoteText>
      <SheetGroup>
        {others.map(stream => {
          const {id, title, broadcasterName, broadcasterHandle = '', broadcasterAvatar} = stream
          const name = broadcasterName?.trim() || broadcasterHandle
          return (
            <SheetRow
              key={id}
              testID={`duo-${id}`}
              avatar={{uri: broadcasterAvatar, name}}
              label={name}
              note={title}
              value={short(stream.viewerCount ?? 0)}
              hint={t`Asks for a battle`}
              disabled={isBusy}
              onPress={() =>
                once(async () => {
                  await battle.challenge(stream)
                  return PLACED
                }, onClose)
              }
            />
          )
        })}
      </SheetGroup>
    </>
  )
}
