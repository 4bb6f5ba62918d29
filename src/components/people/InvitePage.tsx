import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {PlainLoader} from '@/components/Loader/Loader'
import {SHEET, useSheetHead, useSheetInk} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {SearchInput} from '@/components/people/PeopleSearchInput'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {type InvitablePerson, useInvitable} from '@/components/people/useInvitable'
import {ListBody} from '@/components/scroll-body/ListBody'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {Invite} from '@/lib/messages/invites'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {inviteOnce, useInviteProgress} from '@/state/messages/invited'
import {useSearchState} from '@/state/messages/queries/search'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  title: string
  invite: Invite
  /** What the message says. */
  words: string
}

/** A page of a sheet from which people are invited, each with one press. */
export function InvitePage({title, invite, words}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {bottom} = useSafeAreaInsets()
  const {query, debouncedQuery, setQuery} = useSearchState()
  const text = query.trim() ? debouncedQuery : ''
  const {rows, isPending, error, refetch, loadMore} = useInvitable(text)
  const progressOf = useInviteProgress(invite)
  useSheetHead(title)

  return (
    <View style={[a.flex_1, {paddingTop: SHEET.HEAD_H}]}>
      <View style={styles.search}>
        <SearchInput testID="inviteSearch" value={query} onChange={setQuery} />
      </View>
      {isPending ? (
        <View style={{paddingHorizontal: SHEET.SIDE}}>
          <Loading rows={7} leading="face" />
        </View>
      ) : error && !rows.length ? (
        <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
      ) : (
        <ListBody
          data={rows}
          extraData={progressOf}
          keyExtractor={({key}) => key}
          keyboardDismissMode="on-drag"
          contentContainerStyle={{paddingBottom: bottom + 24}}
          onEndReachedThreshold={2}
          onEndReached={loadMore}
          ListEmptyComponent={
            <Empty
              sentence={text ? t`Nobody found for “${text}”` : t`Follow people to find them here.`}
            />
          }
          renderItem={({item}) => (
            <InviteRow
              person={item}
              progress={progressOf(item.did)}
              onSend={() => {
                haptic('Light')
                void inviteOnce(item, invite, words)
              }}
            />
          )}
        />
      )}
    </View>
  )
}

interface RowProps {
  person: InvitablePerson
  progress: ReturnType<ReturnType<typeof useInviteProgress>>
  onSend: () => void
}

function InviteRow({person: {did, avatar, name}, progress, onSend}: RowProps) {
  const {t} = useLingui()
  const named = useNamed()
  const {row} = useReading()
  const {ink, quiet, ground, button} = useSheetInk()
  const isSent = progress === 'sent'
  const label = isSent ? t`Sent` : progress === 'failed' ? t`Try again` : t`Invite`
  const isDone = isSent || progress === 'sending'
  return (
    <View style={[row, a.align_center, a.gap_md, styles.row]}>
      <UserAvatar noBorder size={40} avatar={avatar} name={name} />
      <Text emoji numberOfLines={1} style={[a.flex_1, styles.name, {color: ink}]}>
        {name}
      </Text>
      <Pressable
        testID={`invite-${did}`}
        role="button"
        accessibilityLabel={named(label, name)}
        aria-busy={progress === 'sending'}
        disabled={isDone}
        hitSlop={6}
        onPress={onSend}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          styles.button,
          {backgroundColor: isSent ? button : ink},
          pressed && {opacity: 0.7},
        ]}
      >
        {progress === 'sending' ? (
          <PlainLoader size={16} fill={ground} />
        ) : (
          <Text style={[a.text_sm, a.font_semi_bold, {color: isSent ? quiet : ground}]}>
            {label}
          </Text>
        )}
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  search: {paddingHorizontal: SHEET.SIDE, paddingBottom: 8},
  row: {paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  name: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE, fontWeight: '500'},
  button: {height: 34, minWidth: 76, borderRadius: 17, paddingHorizontal: 14},
})
