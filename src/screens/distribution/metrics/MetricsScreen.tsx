/*
 * Loads the agents' figures and shows them as two boards, today's and the overall one, both made
 * by boardsOf from the same rows. AnswerPage takes the query and a function that draws its rows.
 * The list of runs is read beside it to find out whether a rehearsal banner belongs on top.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Trending2_Stroke2_Corner2_Rounded as Figures} from '@/components/icons/Trending2'
import {Empty} from '@/components/notes/Empty'
import {atoms as a} from '@/components/theme'
import {boardsOf} from '@/lib/distribution/boards'
import {AnswerPage} from '@/screens/distribution/kit/AnswerPage'
import {RunBanner} from '@/screens/distribution/kit/RunBanner'
import {useMetrics, useRuns} from '@/state/distribution/queries/queries'
import {Board} from './Board'

/** What the agents have done. */
export function MetricsScreen() {
  const {t} = useLingui()
  const metrics = useMetrics()
  const runs = useRuns()
  // Undefined while the runs have no data, and then the banner is simply left out.
  const rehearsal = runs.data?.find(({kind}) => kind === 'rehearsal')
  return (
    <AnswerPage
      testID="distributionMetrics"
      title={t`Figures`}
      query={metrics}
      also={runs}
      failed={t`The figures could not be loaded.`}
    >
      {rows => {
        const {today, all} = boardsOf(rows)
        // All rows count here, not just today's. When nobody has confirmed anything today, the
        // overall board is still shown and Board drops the empty one.
        if (!rows.length)
          return (
            <Empty icon={Figures} sentence={t`What each agent has confirmed appears here.`} page />
          )
        return (
          <View style={a.gap_2xl}>
            {rehearsal && (
              <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
                <RunBanner run={rehearsal} />
              </View>
            )}
            <Board label={t`Today`} rows={today} showToday />
            <Board label={t`Since the beginning`} rows={all} />
          </View>
        )
      }}
    </AnswerPage>
  )
}
