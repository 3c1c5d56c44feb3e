/**
 * The built-in tables outweigh the whole first screen. A page that is loaded on demand imports them by name; whatever
 * belongs to start-up asks here, and gets the same shared table.
 */
export const loadRegionTable = async () => (await import('./RegionTable.ts')).RegionTable;

export const loadJobCategoryCatalogue = async () => (await import('./JobCategoryCatalogue.ts')).JobCategoryCatalogue;

export const loadJobTitleCatalogue = async () => (await import('./JobTitleCatalogue.ts')).JobTitleCatalogue;

export const loadLunarCalendar = async () => (await import('./LunarCalendar.ts')).LunarCalendar;
