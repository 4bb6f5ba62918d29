import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {SheetGroup, SheetRow, SheetSectionTitle} from '@/components/MirvakSheet'
import {stepsFor} from '@/lib/business/draft/draft'
import {PROJECT_KINDS, type ProjectKind} from '@/lib/business/kind'
import type {KeptDraft} from '@/state/business/drafts/kept'
import {Ask} from '../Ask'
import {useKindWords} from '../words'

interface Props {
  chosen: ProjectKind | null
  onPick: (kind: ProjectKind) => void
  /** What was begun and can be gone on with. */
  kept?: KeptDraft[]
  onResume?: (kept: KeptDraft) => void
}

export function KindStep({chosen, onPick, kept = [], onResume}: Props) {
  const {t} = useLingui()
  const kinds = useKindWords()
  return (
    <Ask
      question={t`What do you want to offer?`}
      note={t`A few questions, and it is ready. You can change everything later.`}
      footRoom={false}
    >
      {kept.length > 0 && (
        <>
          <SheetSectionTitle edge title={t`Continue where you stopped`} />
          <SheetGroup>
            {kept.map(entry => {
              const {kind, name} = entry.draft
              const {title, icon} = kinds[kind!]
              const count = stepsFor(kind).length
              const left = Math.max(1, count - Math.min(entry.step, count - 1))
              return (
                <SheetRow
                  key={kind}
                  testID={`wizardKept-${kind}`}
                  icon={icon}
                  label={name.trim() || title}
                  note={
                    left === 1
                      ? t`Just one last look`
                      : t`${plural(left, {one: '# question to go', other: '# questions to go'})}`
                  }
                  hint={t`Opens the question where you stopped`}
                  onPress={() => onResume?.(entry)}
                />
              )
            })}
          </SheetGroup>
          <SheetSectionTitle title={t`Something new`} />
        </>
      )}
      <SheetGroup>
        {PROJECT_KINDS.map(kind => {
          const {title, note, icon} = kinds[kind]
          return (
            <SheetRow
              key={kind}
              testID={`wizardKind-${kind}`}
              icon={icon}
              label={title}
              note={note}
              hint={t`Continues to the first question about it`}
              checked={kind === chosen || undefined}
              onPress={() => onPick(kind)}
            />
          )
        })}
      </SheetGroup>
    </Ask>
  )
}
