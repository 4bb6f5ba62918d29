/*
 * Lays out what can be done with an account's address and with the account itself. One link is
 * built at the top and goes to the copy and share buttons and to the QR code, so they cannot
 * differ. Below it stand the shop, then rows for one's own account or for somebody else's, then a
 * row for developer mode. Rows that lead to a screen go through openFromIsland with the name of
 * this island, while block and report open dialogs that the caller has mounted.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ListViewBasic} from '@/atproto/lexicon/graph'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import type {DialogControl} from '@/components/Dialog'
import {ArrowOutOfBoxModified_Stroke2_Corner2_Rounded as ShareIcon} from '@/components/icons/ArrowOutOfBoxModified'
import {ChainLink_Stroke2_Corner0_Rounded as ChainLink} from '@/components/icons/ChainLink'
import {Clipboard_Stroke2_Corner2_Rounded as Clipboard} from '@/components/icons/Clipboard'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Magnifier} from '@/components/icons/MagnifyingGlass'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {IslandWholeList} from '@/components/island/WholeList'
import {useRow} from '@/components/kit/row'
import {QrCodeInner} from '@/components/QrCode/QrCode'
import {personName} from '@/components/studio-kit/names'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {WEB_HOST} from '@/lib/links/hosts'
import {makeProfileLink} from '@/lib/links/makers'
import {shareUrl} from '@/lib/links/share'
import {shopLink} from '@/lib/links/shop-link'
import {forceLTR} from '@/lib/strings/text'
import {copyText} from '@/platform/clipboard'
import {useMuteAndBlock} from '@/state/moderation/useMuteAndBlock'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {VIEWS_LANDING} from '@/state/shell/islands/landing'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {useDevMode} from '@/storage/dev-mode'
import {IslandRow} from './IslandRow'

interface Props {
  profile: ProfileViewDetailed
  blockControl: DialogControl
  reportControl: DialogControl
}

/** An account's address, to be scanned, copied and sent, and what can be done about the account. */
export function SpineProfileShareIsland({profile, blockControl, reportControl}: Props) {
  const {i18n} = useLingui()
  const {currentAccount} = useSession()
  const link = `https://${WEB_HOST}${makeProfileLink(profile)}`
  // Signed out there is no current account, so the comparison fails and the rows for other
  // people's accounts are shown.
  const isOwn = currentAccount?.did === profile.did
  return (
    <IslandWholeList index={0} contentContainerStyle={styles.sheet}>
      <Ways link={link} name={personName(i18n, profile)} />
      <CodeCard link={link} />
      <Divider />
      <ShopRow profile={profile} />
      {isOwn ? (
        <OwnRows did={profile.did} />
      ) : (
        <OthersRows profile={profile} blockControl={blockControl} reportControl={reportControl} />
      )}
      <DevRow did={profile.did} />
    </IslandWholeList>
  )
}

/**
 * A component rather than a constant element, since its colour comes from the theme hook.
 */
const Divider = () => (
  <View style={[styles.divider, {backgroundColor: useTheme().palette.contrast_100}]} />
)

/**
 * The name goes along to the share call only; copying puts the bare link on the clipboard.
 */
function Ways({link, name}: {link: string; name: string}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const press = useIslandPress()
  const row = useRow()
  // The haptic answers the press at once, but the toast waits for the copy, so that it does not
  // announce a link that is not on the clipboard yet.
  const copy = async () => {
    haptic('Light')
    await copyText(link)
    Toast.show(t`Link copied`)
  }
  return (
    <View style={[row, a.justify_center, a.gap_sm, {paddingBottom: 6}]}>
      <Button label={t`Copy link`} size="small" color="secondary" {...press(() => void copy())}>
        <ButtonIcon icon={ChainLink} />
        <ButtonText>{t`Copy link`}</ButtonText>
      </Button>
      <Button
        label={t`Share`}
        size="small"
        color="secondary"
        {...press(() => void shareUrl(link, name))}
      >
        <ButtonIcon icon={ShareIcon} />
        <ButtonText>{t`Share`}</ButtonText>
      </Button>
    </View>
  )
}

/**
 * The code carries the whole link, while the line beneath drops the scheme and is cut in the
 * middle, which keeps both the host and the end of the path readable. A window 667 high gets a
 * code of 148, one of 700 or more gets 196, so that the rows below keep some room on short
 * screens.
 */
function CodeCard({link}: {link: string}) {
  const {text_contrast_medium} = useTheme().atoms
  const {height} = useWindowDimensions()
  return (
    <View style={styles.code}>
      <View style={styles.card}>
        <QrCodeInner link={link} size={height < 700 ? 148 : 196} />
      </View>
      <Text
        numberOfLines={1}
        ellipsizeMode="middle"
        style={[a.text_sm, a.text_center, a.max_w_full, text_contrast_medium]}
      >
        {forceLTR(link.replace('https://', ''))}
      </Text>
    </View>
  )
}

/**
 * Draws nothing as long as shopLink finds no link for this store and handle, so the row can appear
 * after the rest of the sheet, once the store query has answered.
 */
function ShopRow({profile}: Pick<Props, 'profile'>) {
  const {t, i18n} = useLingui()
  const {data: store} = useStoreProfileQuery(profile.did)
  const link = shopLink(store, profile.handle)
  if (!link) return null
  return (
    <IslandRow
      icon={Bag}
      label={t`Share the shop`}
      onPress={() => void shareUrl(link, personName(i18n, profile))}
    />
  )
}

/**
 * The DID goes in the place of the name, so the search does not depend on a handle, which can
 * change.
 */
const searchPosts = (did: string) => openFromIsland('profile', 'ProfileSearch', {name: did})

/**
 * Passes the views landing key on, the same one the views island uses for its figures when it
 * opens that screen.
 */
function OwnRows({did}: {did: string}) {
  const {t} = useLingui()
  return (
    <>
      <IslandRow
        icon={Eye}
        label={t`Who looked at your profile`}
        onPress={() => openFromIsland('profile', 'ProfileViewers', undefined, VIEWS_LANDING)}
      />
      <IslandRow icon={Magnifier} label={t`Search your posts`} onPress={() => searchPosts(did)} />
    </>
  )
}

/**
 * Search is there for everybody; mute, block and report need a session. A mute or block that comes
 * from a list replaces the switch with a row that leads to the list. Otherwise the label names
 * what the press will do: an account that is not blocked shows “Block account” in the destructive
 * colour, a blocked one “Unblock account” in the plain one. Muting happens on the press itself,
 * blocking goes through the prompt first.
 */
function OthersRows({profile, blockControl, reportControl}: Props) {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const {isMuted, isBlocked, toggleMute} = useMuteAndBlock(
    profile,
    () => 'Failed to change a mute from the share island',
  )
  // The viewer part may be absent; the empty object then leaves both lists undefined, and the
  // plain switches are shown.
  const {mutedByList, blockingByList} = profile.viewer ?? {}
  return (
    <>
      <IslandRow
        icon={Magnifier}
        label={t`Search their posts`}
        onPress={() => searchPosts(profile.did)}
      />
      {hasSession && (
        <>
          <Divider />
          {mutedByList ? (
            <ListRow icon={Mute} list={mutedByList} say={list => t`Muted by “${list}”`} />
          ) : (
            <IslandRow
              icon={isMuted ? Speaker : Mute}
              label={isMuted ? t`Unmute account` : t`Mute account`}
              onPress={() => void toggleMute()}
            />
          )}
          {blockingByList ? (
            <ListRow icon={PersonX} list={blockingByList} say={list => t`Blocked by “${list}”`} />
          ) : (
            <IslandRow
              icon={isBlocked ? Person : PersonX}
              label={isBlocked ? t`Unblock account` : t`Block account`}
              destructive={!isBlocked}
              onPress={blockControl.open}
            />
          )}
          <IslandRow
            icon={Flag}
            label={t`Report account`}
            destructive
            onPress={reportControl.open}
          />
        </>
      )}
    </>
  )
}

interface ListRowProps {
  icon: IconComponent
  list: ListViewBasic
  /**
   * Gets the list's name and returns the whole sentence, so that a translation can put the name
   * where its grammar wants it.
   */
  say: (list: string) => string
}

/** What a list has done can be undone there alone. */
function ListRow({icon, list: {uri, name}, say}: ListRowProps) {
  // The list screen takes the owner and the record key apart, and an AT URI holds both: the host
  // comes first, the record key last, with the collection between them.
  const {host, rkey} = new AtUri(uri)
  return (
    <IslandRow
      icon={icon}
      label={say(name)}
      onPress={() => openFromIsland('profile', 'ProfileList', {name: host, rkey})}
    />
  )
}

/** Whoever works on the app wants the account's id. */
function DevRow({did}: {did: string}) {
  const {t} = useLingui()
  const [isOn] = useDevMode()
  // Comes after the hooks, so that switching developer mode while the sheet is open does not
  // change how many of them run.
  if (!isOn) return null
  const copy = async () => {
    await copyText(did)
    Toast.show(t`Copied`)
  }
  return <IslandRow icon={Clipboard} label={t`Copy DID`} onPress={() => void copy()} />
}

/**
 * The card is white in every theme, to keep a light margin around the code, which scanners need to
 * find its edges.
 */
const styles = StyleSheet.create({
  sheet: {paddingTop: 22, paddingBottom: 10},
  code: {alignItems: 'center', gap: 10, paddingHorizontal: 18, paddingTop: 4, paddingBottom: 14},
  card: {padding: 10, borderRadius: 18, borderCurve: 'continuous', backgroundColor: '#FFFFFF'},
  divider: {height: StyleSheet.hairlineWidth, marginHorizontal: 18},
})
