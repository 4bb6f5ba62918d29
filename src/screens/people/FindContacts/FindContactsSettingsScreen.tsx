/*
 * Shows the settings page for contacts: what the search for friends is good for, the row that
 * starts it, and what an earlier search left behind. FindContactsSettingsScreen gives the height
 * of the settings head to Intro, which lays everything out in Page. Intro asks the device whether
 * it has contacts to read, while Kept asks for the stored matches, so the two parts appear
 * independently. Pressing the row leads to the FindContactsFlow screen; forgetting the contacts
 * happens here, after a prompt.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {Image} from 'expo-image'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {QuietButton} from '@/components/forms/buttons'
import {CircleInfo_Stroke2_Corner0_Rounded as CircleInfo} from '@/components/icons/CircleInfo'
import {Contacts_Stroke2_Corner2_Rounded as Contacts} from '@/components/icons/Contacts'
import {useReading} from '@/components/kit/reading'
import {SectionTitle} from '@/components/kit/SectionTitle'
import * as Layout from '@/components/Layout'
import {InlineLinkText} from '@/components/Link/Link'
import * as Prompt from '@/components/Prompt'
import {MirvakSettingsScreen, useSettingsHeadHeight} from '@/components/settings/settings-kit'
import {Icon} from '@/components/studio-kit/Icon'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {urls} from '@/lib/links/hosts'
import {areContactsAvailable} from '@/platform/contacts'
import {
  useFindContactsStatusQuery,
  useRemoveContactsMutation,
} from '@/state/people/queries/graph/find-contacts'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {MatchRow} from './matches/MatchRow'

export function FindContactsSettingsScreen() {
  const {t} = useLingui()
  // The frame does not scroll, because Page brings a scrolling Layout.Content of its own.
  return (
    <MirvakSettingsScreen title={t`Contacts`} testID="findContactsSettings" scroll={false}>
      <Intro top={useSettingsHeadHeight()} />
    </MirvakSettingsScreen>
  )
}

interface PageProps {
  /**
   * Room to leave for the head. The content starts 4 below it, so a head of 100 gives a top
   * padding of 104.
   */
  top: number
  children?: ReactNode
}

export function Page({top, children}: PageProps) {
  // The padding goes through the offset hook instead of being set directly, so that the end of the
  // page, where the button of Kept stands, takes the bottom bar into account.
  const paddingBottom = useBottomBarOffset(a.pb_5xl.paddingBottom)
  return (
    <Layout.Content
      contentContainerStyle={[a.px_lg, a.gap_xl, {paddingTop: top + 4, paddingBottom}]}
    >
      {children}
    </Layout.Content>
  )
}

/** What the feature is for, the way into it, and what the network keeps since. */
export function Intro({top}: {top: number}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const navigation = useNavigationDeduped()
  // There are three outcomes. Until the check answers, or if it fails, isAvailable is undefined
  // and neither row is shown. Hence the test for === false below: a plain ! would show "Not on
  // this phone" while the answer is still pending.
  const {data: isAvailable} = useQuery({
    queryKey: ['contacts-available'],
    queryFn: areContactsAvailable,
  })
  return (
    <Page top={top}>
      <ContactsHeroImage />
      <Text style={[a.text_md, atoms.text_contrast_medium, reading.textStart]}>
        <Trans>
          See which of your contacts are already here, and follow them.{' '}
          <InlineLinkText
            to={urls.website.blog.findFriendsAnnouncement}
            label={t`Read how it works`}
            style={a.text_md}
          >
            Read how it works
          </InlineLinkText>
        </Trans>
      </Text>
      {isAvailable && (
        <Surface>
          <Row
            testID="findContactsImport"
            leading={<Icon icon={Contacts} size="lg" />}
            title={t`Find your friends`}
            subtitle={t`By their phone numbers`}
            chevron
            accessibilityLabel={t`Find your friends`}
            accessibilityHint={t`Asks for your number first`}
            onPress={() => navigation.navigate('FindContactsFlow')}
          />
        </Surface>
      )}
      {isAvailable === false && (
        <Surface>
          <Row
            testID="findContactsUnavailable"
            leading={<Icon icon={CircleInfo} size="lg" tone="negative" />}
            title={t`Not on this phone`}
            subtitle={t`It has no contacts that Mirvak could look into.`}
            subtitleLines="all"
          />
        </Surface>
      )}
      <Kept />
    </Page>
  )
}

/** Whom the last look had found. The numbers can be forgotten in any case: most of them find nobody. */
function Kept() {
  const {t} = useLingui()
  const control = Prompt.usePromptControl()
  // Each match becomes a MatchRow without contact or onDismiss. The row therefore shows the handle
  // where a name from the address book would stand, and has no button to dismiss the person.
  const {data} = useFindContactsStatusQuery()
  const {mutateAsync: forget} = useRemoveContactsMutation()
  // Covers the time of loading as well as a first load that failed: without an answer there is
  // neither a list nor a button.
  if (!data) return null
  // A failure ends in a toast and not in a rejection, which is why onConfirm may drop the promise
  // with void. The success toast waits for the mutation, so it does not appear for a deletion that
  // failed.
  const drop = async () => {
    try {
      await forget()
      Toast.show(t`Your contacts are forgotten`)
    } catch (error) {
      Toast.showError(error)
    }
  }
  return (
    <View style={a.gap_sm}>
      {data.matches.length > 0 && (
        <>
          <SectionTitle>{t`Found in your contacts`}</SectionTitle>
          <View style={styles.wide}>
            {data.matches.map(profile => (
              <MatchRow key={profile.did} match={{profile}} />
            ))}
          </View>
        </>
      )}
      <QuietButton label={t`Forget my contacts`} onPress={control.open} />
      <Prompt.Basic
        control={control}
        title={t`Forget your contacts?`}
        description={t`The numbers that you shared are deleted. You still follow the people you follow.`}
        confirmButtonCta={t`Forget them`}
        confirmButtonColor="negative"
        onConfirm={() => void drop()}
      />
    </View>
  )
}

/**
 * The aspect ratio gives the picture its height from the width alone, so the box keeps its size
 * while the image loads: 300 wide makes about 155 high.
 */
export function ContactsHeroImage() {
  const {t} = useLingui()
  const {palette} = useTheme()
  return (
    <View
      style={[
        a.w_full,
        a.rounded_lg,
        a.pl_3xl,
        a.pr_2xl,
        a.pt_4xl,
        a.pb_3xl,
        {backgroundColor: palette.primary_50},
      ]}
    >
      <Image
        accessibilityIgnoresInvertColors
        source={require('./find_friends_illustration.png')}
        alt={t`Four friends around the star of Mirvak`}
        style={[a.w_full, {aspectRatio: 1.9334341906202723}]}
      />
    </View>
  )
}

/**
 * MatchRow brings its own side padding. The negative margin lets its rows reach out over the
 * padding of Page instead of being indented twice.
 */
const styles = StyleSheet.create({wide: {marginHorizontal: -20}})
