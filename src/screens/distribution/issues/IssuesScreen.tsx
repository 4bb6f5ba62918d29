/*
 * Lists the open issues of the register with their counts, and each card leads to the page of its
 * issue. `AnswerPage` is given the query together with the texts for failure and loading, and the
 * function inside it turns the answer into cards. An empty answer is good news here and gets a
 * sentence of its own.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {CircleCheck_Stroke2_Corner0_Rounded as Good} from '@/components/icons/CircleCheck'
import {useReading} from '@/components/kit/reading'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Issue} from '@/lib/distribution/api/types'
import {isolated} from '@/lib/strings/text'
import {AnswerPage} from '@/screens/distribution/kit/AnswerPage'
import {Card} from '@/screens/distribution/kit/Card'
import {useDir} from '@/screens/distribution/kit/dir'
import {Numeral} from '@/screens/distribution/kit/Numeral'
import {useIssueSummary} from '@/state/distribution/queries/queries'
import {useDistributionNavigation} from '../routes'
import {useIssueCopy} from './useIssueCopy'

/** What is double, missing or left behind in the register. */
export function IssuesScreen() {
  const {t} = useLingui()
  const navigation = useDistributionNavigation()
  // `useIssueSummary` is a hook although it stands among the props, so it has to be called on each
  // render. Only the id goes to the next screen, which loads the details itself.
  return (
    <AnswerPage
      testID="distributionIssues"
      title={t`Issues`}
      query={useIssueSummary()}
      failed={t`The issues could not be loaded.`}
      loading={<Loading rows={6} subtitle />}
    >
      {issues =>
        issues.length ? (
          issues.map(issue => (
            <IssueCard
              key={issue.id}
              issue={issue}
              onPress={() => navigation.navigate('IssueDetail', {issueId: issue.id})}
            />
          ))
        ) : (
          <Empty icon={Good} sentence={t`The register is in order.`} page />
        )
      }
    </AnswerPage>
  )
}

/**
 * One issue as a card that can be tapped, with its texts on one side and the count on the other.
 */
function IssueCard({issue: {kind, count, about}, onPress}: {issue: Issue; onPress: () => void}) {
  const {listed} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const {row, alignStart} = useDir()
  // The default applies when the copy has no label: a kind that the texts don't know is shown by
  // its raw name instead of an empty title.
  const {label = kind, detail} = useIssueCopy()(kind)
  // The spoken label joins the title, what it is about and the count, so the number is heard with
  // its meaning. The longer detail is only on the card. `about` and `detail` are left out when
  // they are missing.
  return (
    <Card
      label={listed([label, about, count])}
      onPress={onPress}
      style={[row, a.align_center, a.gap_lg, a.p_lg]}
    >
      <View style={[a.flex_1, a.gap_2xs, alignStart]}>
        <Text style={[a.text_md, a.font_bold, a.leading_snug]}>{label}</Text>
        {!!about && (
          <Text style={[a.text_sm, a.font_semi_bold, a.leading_snug]}>{isolated(about)}</Text>
        )}
        {!!detail && (
          <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>{detail}</Text>
        )}
      </View>
      <Numeral value={count} size={22} />
    </Card>
  )
}
