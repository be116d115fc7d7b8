import type { Institute } from './institute.ts';
import type { Employee } from './people.ts';

/** The employees of one department, or of one designation. */
export interface StaffGroup {
  id: string;
  name: string;
  employees: Employee[];
}

export function departmentsOf({ employees }: Institute) {
  return groups(employees, 'department');
}

export function designationsOf({ employees }: Institute) {
  return groups(employees, 'designation');
}

/** Numbered in the order in which the institute first needed them. */
function groups(employees: Employee[], key: 'department' | 'designation'): StaffGroup[] {
  const names = new Set(employees.map((employee) => employee[key]));
  return [...names].map((name, index) => ({
    id: String(index + 1),
    name,
    employees: employees.filter((employee) => employee[key] === name),
  }));
}
