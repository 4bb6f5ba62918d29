/*
 * Supplies the accounts that write about topics and towns, grouped by the language they write in.
 * seedTopics in the seed flattens the groups, adds an account for each writer and marks it as
 * unsuggested.
 */
import type {Person} from '../../people'

export type Language = 'en' | 'fr' | 'ar'

/**
 * The name is what seedTopics turns into a did, so it has to differ from every other seeded
 * person's. The three names in Arabic script keep a Latin one here.
 */
const writer = (name: string, displayName: string, town: string, about: string): Person => ({
  name,
  displayName,
  town,
  about,
  host: 'own',
  banner: 'roofs',
})

/** Nobody follows them yet: who looks for what they write about finds them. */
export const WRITERS: Record<Language, Person[]> = {
  en: [
    writer('maud', 'Maud Ellery', 'Essaouira', 'Came for a weekend in 2016.'),
    writer('idris', 'Idris Cole', 'Marrakech', 'I ask one more question, and then two.'),
    writer('wren', 'Wren Sadler', 'Rabat', 'Up early, for no good reason.'),
  ],
  fr: [
    writer('basma', 'Basma Tahiri', 'Fès', 'Je goûte, je répare, je raconte.'),
    writer('gaspard', 'Gaspard Noël', 'Essaouira', 'Je commence beaucoup de choses.'),
    writer('yasmine', 'Yasmine Chraïbi', 'Rabat', 'Toujours un carnet, jamais de stylo.'),
  ],
  ar: [
    writer('oumayma', 'أميمة الوزاني', 'فاس', 'أنظر كثيرًا وأقول قليلًا.'),
    writer('anouar', 'أنور السباعي', 'مراكش', 'أمشي في الأسواق بلا قائمة.'),
    writer('touria', 'ثريا بناني', 'الرباط', 'بيتي صغير وشرفتي كبيرة.'),
  ],
}
