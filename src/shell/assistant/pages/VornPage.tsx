import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {AiEngineRows} from '@/components/assistant/engine-rows/AiEngineRows'
import {AssistantVoiceRows} from '@/components/assistant/engine-rows/AssistantVoiceRows'
import {CloudConsentRow} from '@/components/assistant/engine-rows/CloudConsentRow'
import {
  SHEET,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import {useTheme} from '@/components/theme'
import type {PlusPageProps} from '@/shell/bottom-bar/plus/PlusPage'
import {Waiting} from '@/shell/bottom-bar/plus/pieces'
import {useLedger, useMemory} from '@/state/assistant/memory'
import {keyWords, shortDate, useStatusWords} from './words'

/** What the assistant did, and what it knows. */
export function VornPage({route, push}: PlusPageProps) {
  const {t, i18n} = useLingui()
  const {palette} = useTheme()
  const statusWord = useStatusWords()
  const projectId = route.name === 'vorn' ? route.projectId : undefined
  const ledger = useLedger(projectId)
  const memory = useMemory()
  return (
    <SheetScroll>
      <SheetHead title={t`Your assistant`} />
      <SheetSectionTitle title={t`What it did`} />
      {!ledger.data ? (
        <Waiting error={ledger.error} retry={() => void ledger.refetch()} />
      ) : ledger.data.length ? (
        <SheetGroup>
          {ledger.data.map(({id, title, status, createdAt}) => (
            <SheetRow
              key={id}
              label={title}
              note={[statusWord(status), shortDate(i18n, createdAt)].filter(Boolean).join(' · ')}
              hint={t`Shows what changed`}
              onPress={() => push({name: 'vorn-change', ledgerId: id, projectId})}
            />
          ))}
        </SheetGroup>
      ) : (
        <SheetNoteText>{t`Nothing yet. Whatever it changes for you will appear here, and most of it can be undone.`}</SheetNoteText>
      )}
      <SheetSectionTitle title={t`What it knows`} />
      {memory.data ? (
        <>
          {!memory.data.length && (
            <SheetNoteText>{t`Nothing yet. Tell it what it should keep in mind.`}</SheetNoteText>
          )}
          <SheetGroup>
            {memory.data.map(({mkey, value}) => (
              <SheetRow
                key={mkey}
                label={keyWords(mkey)}
                note={value}
                hint={t`Shows it whole, and can forget it`}
                onPress={() => push({name: 'vorn-memory', mkey})}
              />
            ))}
            <SheetRow
              tint={palette.primary_600}
              testID="vornRemember"
              label={t`Remember something`}
              chevron={false}
              onPress={() => push({name: 'vorn-remember'})}
            />
          </SheetGroup>
        </>
      ) : (
        <Waiting error={memory.error} retry={() => void memory.refetch()} />
      )}
      {!projectId && (
        <View style={{gap: 20, paddingTop: 20, paddingHorizontal: SHEET.SIDE - 4}}>
          <CloudConsentRow />
          <AiEngineRows />
          <AssistantVoiceRows />
        </View>
      )}
    </SheetScroll>
  )
}
