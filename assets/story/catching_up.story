# Lessons by post, for a party that falls behind. Each comes if a companion is at its level on or
# after its date, when a diligent party is two levels further. So a quick party sees few of them, a
# slow one most, and a recruit some on its way up. Terms know only the present month, hence the pairs.

event level_6_due once
  when year 1
  when month 9

event level_6_lessons once
  when after level_6_due
  when level = 6
  give item storybook 3 with lessons

event level_9_due once
  when year 1
  when month 12

event level_9_lessons once
  when after level_9_due
  when level = 9
  give item storybook 3 with lessons

event level_10_due once
  when year 2
  when month 2

event level_10_lessons once
  when after level_10_due
  when level = 10
  give item storybook 3 with lessons

event level_12_due once
  when year 2
  when month 4

event level_12_lessons once
  when after level_12_due
  when level = 12
  give item storybook 3 with lessons

event level_14_due once
  when year 2
  when month 6

event level_14_lessons once
  when after level_14_due
  when level = 14
  give item storybook 5 with lessons

event level_17_due once
  when year 2
  when month 9

event level_17_lessons once
  when after level_17_due
  when level = 17
  give item storybook 5 with lessons

event level_19_due once
  when year 2
  when month 12

event level_19_lessons once
  when after level_19_due
  when level = 19
  give item storybook 5 with lessons

event level_22_due once
  when year 3
  when month 3

event level_22_lessons once
  when after level_22_due
  when level = 22
  give item storybook 5 with lessons

event level_25_due once
  when year 3
  when month 6

event level_25_lessons once
  when after level_25_due
  when level = 25
  give item storybook 5 with lessons

event level_28_due once
  when year 3
  when month 9

event level_28_lessons once
  when after level_28_due
  when level = 28
  give item storybook 5 with lessons

event level_31_due once
  when year 3
  when month 12

event level_31_lessons once
  when after level_31_due
  when level = 31
  give item storybook 5 with lessons

event level_33_due once
  when year 4
  when month 3

event level_33_lessons once
  when after level_33_due
  when level = 33
  give item storybook 5 with lessons

event level_36_due once
  when year 4
  when month 6

event level_36_lessons once
  when after level_36_due
  when level = 36
  give item storybook 6 with lessons

event level_39_due once
  when year 4
  when month 9

event level_39_lessons once
  when after level_39_due
  when level = 39
  give item storybook 6 with lessons

event level_41_due once
  when year 4
  when month 12

event level_41_lessons once
  when after level_41_due
  when level = 41
  give item storybook 6 with lessons

event level_43_due once
  when year 5
  when month 3

event level_43_lessons once
  when after level_43_due
  when level = 43
  give item storybook 6 with lessons

event level_45_due once
  when year 5
  when month 6

event level_45_lessons once
  when after level_45_due
  when level = 45
  give item storybook 6 with lessons

event level_48_due once
  when year 5
  when month 10

event level_48_lessons once
  when after level_48_due
  when level = 48
  give item storybook 6 with lessons
