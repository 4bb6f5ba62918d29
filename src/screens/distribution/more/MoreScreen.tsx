/*
 * Lists links to the less used parts of the area in two groups and shows a number beside the link
 * to the issues. The links do nothing but navigate by route name. The page's one query serves that
 * number and is no condition for the rest: the rows are drawn and respond before it has answered,
 * and also if it fails.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Briefcase_Stroke2_Corner2_Rounded as Briefcase} from '@/components/icons/Briefcase'
import {Download_Stroke2_Corner0_Rounded as Imports} from '@/components/icons/Download'
import {Earth_Stroke2_Corner0_Rounded as MapIcon} from '@/components/icons/Earth'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {Wrench_Stroke2_Corner2_Rounded as Wrench} from '@/components/icons/Wrench'
import * as Layout from '@/components/Layout'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a, useTheme} from '@/components/theme'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useRenewed} from '@/screens/distribution/kit/useRenewed'
import {useIssueSummary} from '@/state/distribution/queries/queries'
import {useDistributionNavigation} from '../routes'

/** Everything that those who look after agents need less often. */
export function MoreScreen() {
  const {t, i18n} = useLingui()
  const {bg} = useTheme().atoms
  // This width goes on the scroll content and not on the scroll view, which still fills the page,
  // so scrolling also works beside the content where that is narrower.
  const width = useContentWidth()
  const navigation = useDistributionNavigation()
  const summary = useIssueSummary()
  // Counts the entries of the summary and is undefined as long as there is no data. Both undefined
  // and 0 leave the row without a value, so a zero is never shown; 12 entries show "12", and 1200
  // show "1,200" in English.
  const issues = summary.data?.length
  useRenewed(summary)
  return (
    <View testID="distributionMore" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`More`} />
      <Layout.Content style={a.flex_1} contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_lg, width]}>
        <Surface>
          <Row
            testID="openIssues"
            icon={Warning}
            title={t`Issues`}
            value={issues ? i18n.number(issues) : undefined}
            chevron
            onPress={() => navigation.navigate('Issues')}
          />
          <Row
            icon={Briefcase}
            title={t`Offices`}
            chevron
            onPress={() => navigation.navigate('Offices')}
          />
          <Row
            icon={Place}
            title={t`Zones`}
            chevron
            onPress={() => navigation.navigate('Neighborhoods')}
          />
          <Row
            icon={MapIcon}
            title={t`Zone map`}
            chevron
            onPress={() => navigation.navigate('ZoneMap')}
          />
        </Surface>
        <Surface>
          <Row
            icon={Imports}
            title={t`Imports and rehearsals`}
            chevron
            onPress={() => navigation.navigate('Rehearsal')}
          />
          <Row
            icon={Wrench}
            title={t`Maintenance`}
            chevron
            onPress={() => navigation.navigate('Maintenance')}
          />
          <Row
            icon={Gear}
            title={t`Settings`}
            chevron
            onPress={() => navigation.navigate('Settings')}
          />
        </Surface>
      </Layout.Content>
    </View>
  )
}
