import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {
  MirvakSheet,
  SHEET,
  SheetButton,
  SheetHead,
  SheetScroll,
  useSheetInk,
} from '@/components/MirvakSheet'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {FriendsSearchField} from '@/components/voz/people/FriendsSearchField'
import type {SigPresence} from '@/lib/voz/api/players'
import {MOST_INVITED} from '@/lib/voz/limits'
import type {SigInvite} from '@/lib/voz/table/invite'
import {cannotInvite, cannotWords, notOnSigWords, sentWords} from '@/lib/voz/table/invite-words'
import type {SigOnlineTable} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useHaptics} from '@/state/preferences/useHaptics'
import {usePlayerSearch} from '@/state/voz/friends/usePlayerSearch'
import {useSigFriends, type VozFriendsView} from '@/state/voz/friends/useSigFriends'
import {useAskSigOnSig, useSigOnSig} from '@/state/voz/online/on-sig'
import {useSendInvites} from '@/state/voz/online/useSendInvites'
import {openSigProfile} from '@/state/voz/profile-target'
import {InvitePersonRow} from './InvitePersonRow'

const TALL = 0.92

interface Props {
  open: boolean
  table: SigOnlineTable | null
  me: string | null
  invites: readonly SigInvite[]
  onSent: (invites: SigInvite[]) => void
  onShare: () => void
  onClose: () => void
}

/** Asks people to the table. Each opening begins with nobody picked. */
export function InviteSheet({open, table, onClose, ...page}: Props) {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  const [opening, setOpening] = useState({isOpen: false, count: 0})
  const isOpen = open && !!table
  if (isOpen !== opening.isOpen) {
    setOpening({isOpen, count: opening.count + Number(isOpen)})
  }
  return (
    <MirvakSheet
      open={isOpen}
      tone="dusk"
      testID="sigInviteSheet"
      label={t`Invite players`}
      hint={t`Choose who is asked to this table`}
      rest={TALL * height}
      onClose={onClose}
    >
      {table ? (
        <InvitePage key={opening.count} {...page} table={table} onClose={onClose} />
      ) : (
        <View />
      )}
    </MirvakSheet>
  )
}

interface Invitee {
  did: string
  name: string
  handle: string
  avatar: string | null
  status?: SigPresence
}

type PageProps = Omit<Props, 'open' | 'table'> & {table: SigOnlineTable}

function InvitePage({table, me, invites, onSent, onShare, onClose}: PageProps) {
  const {t, i18n} = useLingui()
  const {quiet} = useSheetInk()
  const haptics = useHaptics()
  const [typed, setTyped] = useState('')
  const [picked, setPicked] = useState<readonly Invitee[]>([])
  const [isBusy, setBusy] = useState(false)
  const translate = i18n._.bind(i18n)
  const did = me ?? undefined
  const friends = useSigFriends({me: did, enabled: true, inSight: true})
  const found = usePlayerSearch(typed)
  const {people, isLoading, isFailed, retry} = typed.trim() ? found : ofFriends(friends)
  const isBlocked = useIsBlocked()
  const rows: Invitee[] = [
    // Who was picked stays in sight, whatever is looked for next.
    ...picked.filter(one => !people.some(other => other.did === one.did)),
    ...people.filter(one => !isBlocked(one.did)),
  ]
  const dids = rows.map(person => person.did)
  useAskSigOnSig(did, dids)
  const onSig = useSigOnSig(did)

  const present = new Set([
    ...table.seats.flatMap(({person}) => person?.did ?? []),
    ...table.spectators.map(person => person.did),
  ])
  const toggle = (person: Invitee) => {
    haptics('Light')
    setPicked(now => {
      const others = now.filter(one => one.did !== person.did)
      return others.length < now.length ? others : [...now, person]
    })
  }
  const sendInvites = useSendInvites()
  const isHere = useIsHere()
  const send = async () => {
    if (isBusy || !picked.length) return
    setBusy(true)
    haptics('Medium')
    const sent = await sendInvites(
      table.code,
      picked.map(person => person.did),
    )
    setBusy(false)
    if (!sent) return
    onSent(sent)
    const words = sentWords(sent.length, translate)
    Toast.show(words.text, {type: words.sent ? 'default' : 'error'})
    if (words.sent && isHere()) onClose()
  }

  const isFull = picked.length >= MOST_INVITED
  const count = i18n.number(picked.length)
  const status: Record<SigPresence, string> = {
    playing: t`Playing`,
    online: t({message: 'Online', context: 'A person'}),
    offline: t`Offline`,
  }
  return (
    <SheetScroll
      head={<SheetHead title={t`Invite players`} />}
      foot={
        <SheetButton
          tone="strong"
          testID="sigInviteSend"
          label={picked.length ? t`Invite ${count}` : t`Choose players`}
          disabled={!picked.length || isBusy}
          onPress={() => void send()}
        />
      }
    >
      <FriendsSearchField testID="sigInviteSearch" value={typed} onChange={setTyped} />
      {isLoading && !people.length && (
        <View style={styles.loading}>
          <Loading rows={5} leading="face" />
        </View>
      )}
      {rows.map(person => {
        const name = sayName(person.name || person.handle) || '·'
        const isPicked = picked.some(one => one.did === person.did)
        const reason = isPicked ? undefined : cannotInvite(person.did, {me: did, present, invites})
        const isNew = onSig(person.did) === false
        const away = notOnSigWords(translate)
        const isOut = isFull && !isPicked
        const act = isPicked
          ? t`Removes them again`
          : isOut
            ? t`Eight at once, at most`
            : t`Asks them to the table`
        const where = person.status && status[person.status]
        return (
          <InvitePersonRow
            key={person.did}
            testID={`sigInvite-${person.did}`}
            person={{...person, name}}
            note={person.handle ? `\u2066@${person.handle}\u2069` : undefined}
            status={isNew ? away : where}
            dot={person.status && (person.status === 'offline' ? 'offline' : 'online')}
            value={cannotWords(reason, translate)}
            checked={reason ? undefined : isPicked}
            disabled={!!reason || isOut}
            hint={reason ? undefined : isNew ? `${away}. ${act}` : act}
            onPress={() => toggle(person)}
            onFace={() =>
              openSigProfile({kind: 'person', did: person.did, name, avatar: person.avatar})
            }
          />
        )
      })}
      {!rows.length && !isLoading && (
        <Text style={[styles.note, {color: quiet}]}>
          {isFailed
            ? t`Your friends could not be loaded.`
            : typed.trim()
              ? t`Nobody found for “${typed.trim()}”`
              : t`Friends appear here: people who follow you back.`}
        </Text>
      )}
      {isFailed && <SheetButton label={t`Try again`} onPress={retry} style={styles.button} />}
      <Text style={[styles.note, {color: quiet}]}>
        {t`Is somebody missing? Send them the table.`}
      </Text>
      <SheetButton
        testID="sigInviteShare"
        label={t`Send the table`}
        onPress={onShare}
        style={styles.button}
      />
    </SheetScroll>
  )
}

/** Those who follow the player back. */
const ofFriends = ({people, ...view}: VozFriendsView) => ({
  ...view,
  people: people.filter(({you, them}) => you && them),
})

const styles = StyleSheet.create({
  loading: {paddingHorizontal: SHEET.SIDE},
  note: {paddingHorizontal: SHEET.SIDE, paddingVertical: 12, fontSize: 15, textAlign: 'center'},
  button: {marginBottom: 8},
})
