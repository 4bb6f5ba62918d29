import {Trans, useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import type {ListView} from '@/atproto/lexicon/graph'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {Button} from '@/components/legacy-theme/Button'
import {Text} from '@/components/legacy-theme/Text'
import {usePalette} from '@/components/legacy-theme/theme'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {
  getMembership,
  type Membership,
  useListMembershipAddMutation,
  useListMembershipRemoveMutation,
} from '@/state/lists/queries/memberships'
import {useSession} from '@/state/session'

interface Props {
  index: number
  list: ListView
  memberships?: Membership[]
  subject: string
  handle: string
  onAdd?: (listUri: string) => void
  onRemove?: (listUri: string) => void
}

/** One of the user's lists, with the button that puts the account into it or takes it out. */
export function ListItem({index, list, memberships, subject, handle, onAdd, onRemove}: Props) {
  const {t} = useLingui()
  const {border, text} = usePalette('default')
  const row = useRow()
  const {isBusy, once} = useOnce()
  const add = useListMembershipAddMutation()
  const remove = useListMembershipRemoveMutation()
  const membership = getMembership(memberships, list.uri, subject)
  const name = sanitizeDisplayName(list.name)

  const toggle = async () => {
    if (membership === undefined) return
    const who = {listUri: list.uri, actorDid: subject}
    await attempt(async () => {
      if (membership === false) {
        await add.mutateAsync(who)
        Toast.show(t`Added to list`, {type: 'success'})
        onAdd?.(list.uri)
      } else {
        await remove.mutateAsync({...who, membershipUri: membership})
        Toast.show(t`Removed from list`, {type: 'success'})
        onRemove?.(list.uri)
      }
    }, Toast.showError)
  }

  return (
    <View
      testID={`toggleBtn-${list.name}`}
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        border,
        index > 0 && {borderTopWidth: StyleSheet.hairlineWidth},
      ]}
    >
      <UserAvatar size={40} type="list" avatar={list.avatar} />
      <View style={a.flex_1}>
        <Text type="lg-bold" numberOfLines={1} style={text}>
          {name}
        </Text>
        <Byline list={list} />
      </View>
      {isBusy || membership === undefined ? (
        <Loader />
      ) : (
        <Button
          type="default"
          testID={`user-${handle}-addBtn`}
          label={membership === false ? t`Add` : t`Remove`}
          onPress={() => once(toggle)}
        />
      )}
    </View>
  )
}

function Byline({list: {purpose, creator}}: {list: ListView}) {
  const {textLight} = usePalette('default')
  const isMine = useSession().currentAccount?.did === creator.did
  const name = sanitizeHandle(creator.handle, '@')
  const isModeration = purpose === 'app.zudi.graph.defs#modlist'
  if (!isModeration && purpose !== 'app.zudi.graph.defs#curatelist') return null
  return (
    <Text type="md" numberOfLines={1} style={textLight}>
      {isModeration ? (
        isMine ? (
          <Trans>Moderation list by you</Trans>
        ) : (
          <Trans>Moderation list by {name}</Trans>
        )
      ) : isMine ? (
        <Trans>User list by you</Trans>
      ) : (
        <Trans>List by {name}</Trans>
      )}
    </Text>
  )
}
